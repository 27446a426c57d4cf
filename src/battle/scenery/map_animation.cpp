#include "battle/battle.h"
#include "battle/map_controller.h"
#include "ids/effect_id.h"
#include "picture/effect.h"
#include "picture/ground.h"
#include "picture/map_layout.h"
#include "picture/sprite.h"

#include <random>

// Animates the map: turning sails, waving flags, glittering water, shadows of clouds, particles in the air. It affects
// neither the battle nor its random numbers.
class MapAnimation : public Component {
public:
    struct Wheel {
        std::string art, picture;  // the picture on the map; the part that turns on it
        Vec2 hub;                  // the axle, from the picture's foot
        float seconds = 10;        // for one turn
        RECORD_FIELDS(art, picture, hub, seconds)
    };
    struct Flag {
        std::string art, picture;  // the picture on the map; its cloth
        Vec2 hub;                  // where the cloth is attached, from the picture's foot
        Vec2 sway;                 // largest shear: x for hanging cloth, y for a pennant
        RECORD_FIELDS(art, picture, hub, sway)
    };
    std::vector<Wheel> wheel;
    std::vector<Flag> flag;
    EffectId::Value airID{}, waterID{};
    int airEffectCount = 5;
    float glintInterval = 0.4f;  // seconds between two glints
    std::string cloud;           // picture of a cloud's shadow
    int clouds = 2;
    Vec2 wind{0.35f, 0.06f};  // scene units per second
    FIELDS(Component, wheel, flag, airID, waterID, airEffectCount, glintInterval, cloud, clouds, wind)

protected:
    void OnStart() override {
        const MapLayout& map = Battle::Current().map->Layout();
        m_halfSize = map.SizeWithBorder() * 0.5f;
        for (const MapLayout::Item& item : map.standingItems)
            for (const Wheel& config : wheel)
                if (config.art == item.picture) AddWheel(config, item);
        for (const MapLayout::Items* items : {&map.flatItems, &map.standingItems})
            for (const MapLayout::Item& item : *items)
                for (const Flag& config : flag)
                    if (config.art == item.picture) AddFlag(config, item);
        for (int i = 0; i < clouds; ++i) {
            Sprite& shadow = AddSprite(cloud, RandomPosition(), 1.5f);
            shadow.layer = Layer::LYING;
            shadow.depthOffset = 100;  // above everything that lies on the ground
            m_clouds.emplace_back(&shadow.GetNode());
        }
        for (int i = 0; i < airEffectCount; ++i) {
            const float across = (2 * (float(i) + 0.5f) / float(airEffectCount) - 1) * m_halfSize.x;
            Effect::Show(airID, {across, RandomPosition().y * 0.6f}).layer = Layer::AIR;
        }
        m_waters = map.waters;
        if (!m_waters.empty()) InvokeRepeating<&MapAnimation::ShowWaterGlint>(glintInterval, glintInterval);
    }

    void OnUpdate() override {
        const float delta = World::Get().clock.delta;
        for (const TurningWheel& turning : m_wheels)
            turning.node->SetLocalAngle(turning.node->LocalAngle() - turning.speed * delta);
        const float now = World::Get().clock.now;
        for (const WavingFlag& waving : m_flags) {
            const float phase = now * 2.6f - 0.7f * waving.cloth->GetNode().Position().x;  // gusts move to the right
            waving.cloth->shear = waving.sway * (0.7f * std::sin(phase) + 0.3f * std::sin(2.3f * phase));
        }
        for (Node* shadow : m_clouds) {
            Vec2 place = Vec2(shadow->Position()) + wind * delta;
            constexpr float kCloudRadius = 3;
            if (place.x > m_halfSize.x + kCloudRadius) place = {-m_halfSize.x - kCloudRadius, RandomPosition().y};
            shadow->SetPosition(place);
        }
    }

private:
    struct TurningWheel {
        Ref<Node> node;
        float speed;  // degrees per second
    };

    struct WavingFlag {
        Ref<Sprite> cloth;
        Vec2 sway;
    };

    float RandomFraction() { return float(m_random()) / float(std::minstd_rand::max()); }
    Vec2 RandomPosition() {
        return {(2 * RandomFraction() - 1) * m_halfSize.x, (2 * RandomFraction() - 1) * m_halfSize.y};
    }

    Sprite& AddSprite(const std::string& picture, Vec2 place, float size) {
        Node& node = Node::Make("Living", &GetNode());
        node.SetPosition(place);
        Sprite& sprite = node.Add<Sprite>();
        sprite.size = size;
        sprite.SetPicture(picture);
        return sprite;
    }

    void AddWheel(const Wheel& config, const MapLayout::Item& item) {
        Sprite& sprite = AddSprite(config.picture, item.at + config.hub * item.size, item.size);
        sprite.depthOffset = config.hub.y * item.size + 0.01f;  // in front of the picture that it turns on
        m_wheels.push_back({&sprite.GetNode(), 360 / config.seconds});
    }

    // The flag is a child of the picture's sprite, so that both are hidden together, as when a tower is built there.
    void AddFlag(const Flag& config, const MapLayout::Item& item) {
        const Sprite* pole = Get<Ground>()->FindSpriteAt(item.at);
        if (!pole) return;
        Sprite& cloth = AddSprite(config.picture, {}, item.size);
        cloth.GetNode().SetParent(&pole->GetNode());
        cloth.GetNode().SetLocalPosition(config.hub * item.size);
        cloth.depthOffset = config.hub.y * item.size + 0.01f;
        m_flags.push_back({&cloth, config.sway});
    }

    // Shows a glint at a random place between two points of a shore, nearer to the first. Where the shore bends, the
    // place may be on land, and a bridge may cover it: then no glint appears.
    void ShowWaterGlint() {
        const MapLayout::Positions& shore = m_waters[size_t(RandomFraction() * 0.999f * float(m_waters.size()))];
        const auto randomPoint = [&] { return shore[size_t(RandomFraction() * 0.999f * float(shore.size()))]; };
        const Vec2 from = randomPoint(), place = from + (randomPoint() - from) * (0.25f + 0.25f * RandomFraction());
        const bool isSeen = std::abs(place.x) < m_halfSize.x && std::abs(place.y) < m_halfSize.y;
        if (!isSeen || !MapLayout::Contains(shore, place)) return;
        constexpr float kBridgeRadius = 1.6f;  // half the width of the widest bridge
        const Vec2 road(Battle::Current().map->NearestOnRoad(place));
        if ((road - place).Length() > kBridgeRadius) Effect::Show(waterID, place);
    }

    std::minstd_rand m_random{7};
    Vec2 m_halfSize;
    std::vector<TurningWheel> m_wheels;
    std::vector<WavingFlag> m_flags;
    std::vector<Ref<Node>> m_clouds;
    std::vector<MapLayout::Positions> m_waters;
};
REGISTER_COMPONENT(MapAnimation)
