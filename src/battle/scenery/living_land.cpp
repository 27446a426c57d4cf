#include "battle/battle.h"
#include "battle/map_controller.h"
#include "ids/effect_id.h"
#include "picture/effect.h"
#include "picture/ground.h"
#include "picture/map_layout.h"
#include "picture/sprite.h"

#include <random>

// Makes the land live: sails turn, flags fly, water glitters, shadows of clouds pass, and something hangs in the air.
// It touches no rule of the battle, nor its dice.
class LivingLand : public Component {
public:
    struct Wheel {
        std::string art, picture;  // what stands on the map; what turns on it
        Vec2 hub;                  // from the foot
        float seconds = 10;        // for a turn
        RECORD_FIELDS(art, picture, hub, seconds)
    };
    struct Flag {
        std::string art, picture;  // what stands on the map; its cloth
        Vec2 hub;                  // from the foot: where the cloth is held
        Vec2 sway;                 // how far it leans at most: hanging cloth to the side, a pennant up and down
        RECORD_FIELDS(art, picture, hub, sway)
    };
    std::vector<Wheel> wheel;
    std::vector<Flag> flag;
    EffectId::Value airID{}, waterID{};
    int airPlaces = 5;
    float waterPause = 0.4f;  // seconds between two glints
    std::string cloud;        // picture of a shadow
    int clouds = 2;
    Vec2 wind{0.35f, 0.06f};  // scene units a second
    FIELDS(Component, wheel, flag, airID, waterID, airPlaces, waterPause, cloud, clouds, wind)

protected:
    void OnStart() override {
        const MapLayout& map = Battle::Now().map->Layout();
        m_half = map.Whole() * 0.5f;
        for (const MapLayout::Stamp& stamp : map.standing)
            for (const Wheel& one : wheel)
                if (one.art == stamp.art) Mount(one, stamp);
        for (const MapLayout::Stamps* stamps : {&map.lying, &map.standing})
            for (const MapLayout::Stamp& stamp : *stamps)
                for (const Flag& one : flag)
                    if (one.art == stamp.art) Hoist(one, stamp);
        for (int i = 0; i < clouds; ++i) {
            Sprite& shadow = Hang(cloud, SomePlace(), 1.5f);
            shadow.layer = Layer::LYING;
            shadow.nearer = 100;  // over all that lies there
            m_clouds.emplace_back(&shadow.GetNode());
        }
        for (int i = 0; i < airPlaces; ++i) {
            const float across = (2 * (float(i) + 0.5f) / float(airPlaces) - 1) * m_half.x;
            Effect::Show(airID, {across, SomePlace().y * 0.6f}).layer = Layer::AIR;
        }
        m_waters = map.waters;
        if (!m_waters.empty()) InvokeRepeating<&LivingLand::Glitter>(waterPause, waterPause);
    }

    void OnUpdate() override {
        const float delta = World::Get().clock.delta;
        for (const Turning& one : m_turning) one.node->SetLocalAngle(one.node->LocalAngle() - one.speed * delta);
        const float now = World::Get().clock.now;
        for (const Flying& one : m_flying) {
            const float part = now * 2.6f - 0.7f * one.cloth->GetNode().Position().x;  // a gust goes over the field
            one.cloth->lean = one.sway * (0.7f * std::sin(part) + 0.3f * std::sin(2.3f * part));
        }
        for (Node* shadow : m_clouds) {
            Vec2 place = Vec2(shadow->Position()) + wind * delta;
            constexpr float kSize = 3;
            if (place.x > m_half.x + kSize) place = {-m_half.x - kSize, SomePlace().y};
            shadow->SetPosition(place);
        }
    }

private:
    struct Turning {
        Ref<Node> node;
        float speed;  // degrees a second
    };

    struct Flying {
        Ref<Sprite> cloth;
        Vec2 sway;
    };

    float Dice() { return float(m_random()) / float(std::minstd_rand::max()); }
    Vec2 SomePlace() { return {(2 * Dice() - 1) * m_half.x, (2 * Dice() - 1) * m_half.y}; }

    Sprite& Hang(const std::string& picture, Vec2 place, float size) {
        Node& node = Node::Make("Living", &GetNode());
        node.SetPosition(place);
        Sprite& sprite = node.Add<Sprite>();
        sprite.size = size;
        sprite.SetPicture(picture);
        return sprite;
    }

    void Mount(const Wheel& one, const MapLayout::Stamp& stamp) {
        Sprite& sprite = Hang(one.picture, stamp.at + one.hub * stamp.size, stamp.size);
        sprite.nearer = one.hub.y * stamp.size + 0.01f;  // just before what it turns on
        m_turning.push_back({&sprite.GetNode(), 360 / one.seconds});
    }

    // Below the picture that it belongs to: a tower's place is hidden with its flag.
    void Hoist(const Flag& one, const MapLayout::Stamp& stamp) {
        const Sprite* pole = Get<Ground>()->PictureAt(stamp.at);
        if (!pole) return;
        Sprite& cloth = Hang(one.picture, {}, stamp.size);
        cloth.GetNode().SetParent(&pole->GetNode());
        cloth.GetNode().SetLocalPosition(one.hub * stamp.size);
        cloth.nearer = one.hub.y * stamp.size + 0.01f;
        m_flying.push_back({&cloth, one.sway});
    }

    // Somewhere on a water: in the middle of two points of its shore, a little towards the first. Where it bends, land
    // lies between them; so does a bridge.
    void Glitter() {
        const MapLayout::Places& shore = m_waters[size_t(Dice() * 0.999f * float(m_waters.size()))];
        const auto some = [&] { return shore[size_t(Dice() * 0.999f * float(shore.size()))]; };
        const Vec2 from = some(), place = from + (some() - from) * (0.25f + 0.25f * Dice());
        const bool isSeen = std::abs(place.x) < m_half.x && std::abs(place.y) < m_half.y;
        if (!isSeen || !MapLayout::Holds(shore, place)) return;
        constexpr float kBridge = 1.6f;  // from the middle of its road to the edge of the widest
        const Vec2 road(Battle::Now().map->NearestOnRoad(place));
        if ((road - place).Length() > kBridge) Effect::Show(waterID, place);
    }

    std::minstd_rand m_random{7};
    Vec2 m_half;
    std::vector<Turning> m_turning;
    std::vector<Flying> m_flying;
    std::vector<Ref<Node>> m_clouds;
    std::vector<MapLayout::Places> m_waters;
};
REGISTER_COMPONENT(LivingLand)
