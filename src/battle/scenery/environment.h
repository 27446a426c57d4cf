#pragma once
#include "engine/engine.h"

// Brings to life what stands on the map: for each of its marks the template "Environments/<what>", if there is one.
class Environment : public Component {
public:
    const std::vector<Vec3>& SceneryPositions() const { return m_places; }  // where somebody or something lives

protected:
    void OnStart() override;

private:
    std::vector<Vec3> m_places;
};
