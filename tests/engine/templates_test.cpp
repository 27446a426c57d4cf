#include "engine/engine.h"

#include <gtest/gtest.h>

namespace Unit {
enum class UnitType { GROUND, FLY, TOWER, HERO, CASTER, BOSS };
ENUM_NAMES(UnitType, GROUND, FLY, TOWER, HERO, CASTER, BOSS)
}  // namespace Unit
using Unit::UnitType;

struct BaseEnemy : Component {
    std::vector<UnitType> myType;
    float timeDelayPushEnemy = 3;
    int isAnim = 1, attacks = 0;
    Ref<Node> healthBar, deathEffect;
    FIELDS(Component, myType, timeDelayPushEnemy, healthBar, deathEffect)
    OPERATIONS(Component, Attack, SetIsAnim)
    virtual void Attack() { ++attacks; }
    void SetIsAnim(int value) { isAnim = value; }
};
REGISTER_COMPONENT(BaseEnemy)

struct OrcShaman : BaseEnemy {
    Ref<Collider> range;
    int casts = 0;
    FIELDS(BaseEnemy, range)
    OPERATIONS(BaseEnemy, ReadySkill0)
    void Attack() override { attacks += 10; }
    void ReadySkill0() { ++casts; }
};
REGISTER_COMPONENT(OrcShaman)

struct Animator : Component {
    struct ClipEvent {
        float at = 0;
        Action call;
        RECORD_FIELDS(at, call)
    };
    struct Clip {
        std::string name, tag;
        float length = 0;
        bool loop = false;
        std::vector<ClipEvent> event;
        RECORD_FIELDS(name, tag, length, loop, event)
    };
    std::string figure;
    Ref<BaseEnemy> enemy;
    std::vector<Clip> clip;
    FIELDS(Component, figure, enemy, clip)
};
REGISTER_COMPONENT(Animator)

struct Rect : Component {
    Vec2 size;
    bool stretch = false;
    FIELDS(Component, size, stretch)
};
struct Image : Component {
    std::string sprite;
    int slice = 0;
    FIELDS(Component, sprite, slice)
};
struct Text : Component {
    std::string font, key;
    int size = 0;
    FIELDS(Component, font, key, size)
};
struct Button : Component {
    Action click;
    std::string sound;
    FIELDS(Component, click, sound)
};
struct Toggle : Component {
    Action changed;
    FIELDS(Component, changed)
};
struct PausePopupScene : Component {
    Ref<Toggle> sound;
    Ref<Button> resume;
    std::string last;
    FIELDS(Component, sound, resume)
    OPERATIONS(Component, OnClickBtnResume, OnClickBtnQuit, OnChangeSound)
    void OnClickBtnResume() { last = "resume"; }
    void OnClickBtnQuit(const std::string& sure) { last = "quit " + sure; }
    void OnChangeSound() { last = "sound"; }
};
REGISTER_COMPONENT(Rect)
REGISTER_COMPONENT(Image)
REGISTER_COMPONENT(Text)
REGISTER_COMPONENT(Button)
REGISTER_COMPONENT(Toggle)
REGISTER_COMPONENT(PausePopupScene)

struct TemplatesTest : testing::Test {
    World world;
    Templates& templates = world.templates;
};

TEST_F(TemplatesTest, EnemiesInheritFromTheirBase) {
    templates.AddFolder(TESTS "/engine/templates");
    EXPECT_EQ(templates.Check(), std::vector<std::string>{});
    BaseEnemy* orc = templates.Get<BaseEnemy>("Enemies/enemy_3");
    ASSERT_TRUE(orc);
    orc->timeDelayPushEnemy = 4;  // changes of a template apply to its later copies

    auto& enemy = *Instantiate(*orc, nullptr).As<OrcShaman>();
    const auto& animator = *enemy.Get<Animator>();
    EXPECT_EQ(enemy.timeDelayPushEnemy, 4);
    EXPECT_EQ(enemy.myType, (std::vector{UnitType::GROUND, UnitType::CASTER}));
    EXPECT_EQ(enemy.healthBar, enemy.GetNode().Find("HealthBar"));
    EXPECT_EQ(enemy.deathEffect, templates.Get("Effects/effect_69"));
    EXPECT_EQ(enemy.range->Radius(), 2.5f);
    EXPECT_EQ(animator.enemy, &enemy);
    ASSERT_EQ(animator.clip.size(), 4u);
    EXPECT_EQ(animator.clip[1].length, 0.9f);
    animator.clip[1].event[0].call();
    for (const auto& event : animator.clip[3].event) event.call();
    EXPECT_EQ(enemy.attacks, 10);  // the overriding method, called on the copy
    EXPECT_EQ(enemy.casts, 1);
    EXPECT_EQ(enemy.isAnim, 0);
    EXPECT_EQ(orc->attacks, 0);
    EXPECT_EQ(DumpFields(enemy),
              "enabled=true myType=GROUND, CASTER timeDelayPushEnemy=4 healthBar=@HealthBar "
              "deathEffect=@Effects/effect_69 range=@Range");
}

TEST_F(TemplatesTest, ScreensAreAssembledFromParts) {
    templates.AddFolder(TESTS "/engine/templates");
    auto& scene = Instantiate(*templates.Get<PausePopupScene>("PausePopupScene"), nullptr);
    scene.resume->click();
    EXPECT_EQ(scene.last, "resume");
    Node& quit = *scene.GetNode().Find("Quit");
    quit.Get<Button>()->click();
    EXPECT_EQ(scene.last, "quit true");
    EXPECT_EQ(quit.Get<Image>()->sprite, "UI/button_red");
    EXPECT_EQ(quit.Get<Image>()->slice, 24);
    EXPECT_EQ(quit.Find("Label")->Get<Text>()->size, 34);
    EXPECT_EQ(scene.GetNode().Find("Close")->Find("Label"), nullptr);
}

TEST_F(TemplatesTest, ReferencesInAPartPointIntoTheSameCopyOfIt) {
    templates.Add("slots.xml", R"(<templates>
  <object name="Slot"><BaseEnemy healthBar="@Fill"/><object name="Fill"/></object>
  <object name="Bag">
    <object name="First" base="Slot"/>
    <object name="Second" base="Slot"/>
    <object name="Third"><BaseEnemy healthBar="@Fill"/></object>
  </object>
</templates>)");
    const Node& bag = *templates.Get("Bag");
    const auto bar = [&](const char* slot) { return bag.Find(slot)->Get<BaseEnemy>()->healthBar; };
    EXPECT_EQ(bar("First"), bag.Find("First")->Find("Fill"));
    EXPECT_EQ(bar("Second"), bag.Find("Second")->Find("Fill"));
    EXPECT_EQ(bar("Third"), bag.Find("Fill"));
    EXPECT_EQ(templates.Check(), std::vector<std::string>{});
}

TEST_F(TemplatesTest, MistakesAreReportedWithTheirLocation) {
    onError = [](const std::string&) {};
    templates.Add("bad.xml", R"(<templates>
  <object name="A" base="Missing"/>
  <object name="B" layer="eight">
    <OrcShaman myType="GROUND, SWIM" speed="3" range="@Nowhere"/>
    <Animator><clip name="attack"><event at="0.1" call="Atack"/><event at="0.2" call="SetIsAnim"/></clip></Animator>
    <Unknown/>
  </object>
  <object name="C"><object name="Label"><Text/></object></object>
  <object name="D" base="C"><object name="Lable"><Text size="3"/></object></object>
</templates>)");
    EXPECT_EQ(
        templates.Check(),
        (std::vector<std::string>{
            "bad.xml:2: no base \"Missing\", or it is based on itself", "bad.xml:3: object: cannot use layer=\"eight\"",
            "bad.xml:6: no component class Unknown", "bad.xml:4: OrcShaman.myType: cannot use \"GROUND, SWIM\"",
            "bad.xml:4: OrcShaman has no field speed", "bad.xml:4: OrcShaman.range: cannot use \"@Nowhere\"",
            "bad.xml:5: event.call: cannot use \"Atack\"", "bad.xml:5: event.call: cannot use \"SetIsAnim\"",
            "bad.xml:9: no object \"Lable\" to change here; a new one needs a position"}));
}
