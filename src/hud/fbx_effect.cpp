#include "fbx_effect.h"

REGISTER_COMPONENT(FBX_Effect)

void FBX_Effect::OnCreate() {
    for (Node* child : GetNode().Children()) m_particles.push_back(child);
}

void FBX_Effect::Show(int index, const Vec3& position) {
    std::erase_if(m_onScreenParticles, [](const Ref<Node>& node) { return !node; });  // have gone by themselves
    const Node* model = index >= 0 && index < int(m_particles.size()) ? m_particles[size_t(index)].Get() : nullptr;
    if (!model) return LogError("no particle " + std::to_string(index) + " in " + GetNode().name);
    Node& copy = Instantiate(*model, &GetNode());
    copy.SetPosition(position);
    copy.SetActive(true);
    m_onScreenParticles.push_back(&copy);
}

void FBX_Effect::DestroyParticles() {
    for (Node* node : std::exchange(m_onScreenParticles, {}))
        if (node) node->Destroy();
}
