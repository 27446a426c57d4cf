#pragma once
#include "engine/engine.h"

// Creates the map's active scenery: for each marker of the map layout the template "Environments/<picture>", if there
// is one.
class MapScenery : public Component {
public:
    const std::vector<Vec3>& SceneryPositions() const { return m_places; }

protected:
    void OnStart() override;

private:
    std::vector<Vec3> m_places;
};
