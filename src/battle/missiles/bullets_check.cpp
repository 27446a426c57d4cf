#include "base/content_check.h"
#include "base_bullet.h"
#include "picture/scene_assets.h"

// Each bullet's template has a line that says how it looks.
static const ContentCheck bullets("bullets", [](ContentCheck::Faults& faults) {
    constexpr int kMaxId = 400;
    const EffectTable& table = SceneAssets::Get()->effects;
    for (int id = 0; id < kMaxId; ++id) {
        const std::string name = "Bullets/bullet_" + std::to_string(id);
        const bool hasTemplate = World::Get().templates.Has(name);
        const EffectConfig* config = table.FindMissile(id);
        if (hasTemplate && !config)
            faults.Add(ContentCheck::FindTemplateLocation(name), "has no line in content/effects/effects.xml");
        if (hasTemplate && !World::Get().templates.Get<BaseBullet>(name))
            faults.Add(ContentCheck::FindTemplateLocation(name), "has no BaseBullet component");
    }
});
