#pragma once
#include "engine/engine.h"

// Hands out copies of the objects that were prepared as its children: the stars of the victory screen, for one.
class FBX_Effect : public Component {
public:
    void Show(int index, const Vec3& position);
    void DestroyParticles();

protected:
    void OnCreate() override;

private:
    std::vector<Ref<Node>> m_particles, m_onScreenParticles;
};
