#include "base/content_check.h"
#include "base_bullet.h"
#include "picture/scene_assets.h"

// The template of each bullet needs an entry in effects.xml for its picture.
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
