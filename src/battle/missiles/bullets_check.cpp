#include "base/content_check.h"
#include "base_bullet.h"
#include "picture/scene_assets.h"

// Each bullet's template has a line that says how it looks.
static const ContentCheck bullets("bullets", [](ContentCheck::Faults& faults) {
    constexpr int kMost = 400;
    const EffectTable& table = SceneAssets::Get()->effects;
    for (int id = 0; id < kMost; ++id) {
        const std::string name = "Bullets/bullet_" + std::to_string(id);
        const bool isThere = World::Get().templates.Has(name);
        const EffectConfig* line = table.FindMissile(id);
        if (isThere && !line)
            faults.Add(ContentCheck::FindTemplateLocation(name), "has no line in content/effects/effects.xml");
        if (isThere && !World::Get().templates.Get<BaseBullet>(name))
            faults.Add(ContentCheck::FindTemplateLocation(name), "is no bullet");
    }
});
