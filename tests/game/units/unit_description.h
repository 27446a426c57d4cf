#pragma once
#include "battle/units/base_unit.h"
#include "battle/units/detection_range.h"

#include <sstream>

// Describes the visible state of a unit except its position, with a line for each component. Units of one kind that
// started under equal conditions must have equal descriptions.
class UnitDescription {
public:
    static std::string Describe(BaseUnit& unit) {
        UnitDescription description;
        description.Add(unit.GetNode(), "");
        return description.m_text.str();
    }
    // Returns the lines that differ, or an empty text.
    static std::string Difference(const std::string& one, const std::string& other) {
        std::istringstream first(one), second(other);
        std::string differences, a, b;
        while (std::getline(first, a) && std::getline(second, b)) {
            if (a == b) continue;
            differences += "  " + a + "\n  " + b + "\n";
            if (a.starts_with("after")) break;  // everything after this time differs, too
        }
        return differences;
    }

private:
    void Add(const Node& node, const std::string& above) {
        const std::string name = above + node.name;
        m_text << name << ": layer " << node.Layer() << (node.IsActiveSelf() ? "" : ", off") << ", turned "
               << node.LocalAngle() << ", scaled " << WriteText(node.LocalScale());
        if (!above.empty()) m_text << ", at " << WriteText(node.LocalPosition());
        m_text << "\n";
        for (Component* part : node.Components()) {
            m_text << name << " " << part->GetType().name;
            if (!part->IsEnabled()) {  // the state of a disabled component does not matter
                m_text << " off\n";
                continue;
            }
            m_text << ": " << Engine::DumpFields(*part);
            if (const auto* body = part->As<Collider>()) m_text << " radius=" << body->Radius();
            if (const auto* range = part->As<DetectionRange>()) m_text << " sees=" << range->units.size();
            if (const auto* picture = part->As<UnitAnimation>()) Add(*picture);
            if (auto* unit = part->As<BaseUnit>()) Add(*unit);
            m_text << "\n";
        }
        for (const Node* child : node.Children()) Add(*child, name + "/");
    }
    void Add(const UnitAnimation& picture) {
        m_text << " clip=" << picture.CurrentClip() << " attackSpeed=" << picture.attackSpeed
               << " moveSpeed=" << picture.moveSpeed << " tint=" << int(picture.tint.r) << "," << int(picture.tint.g)
               << "," << int(picture.tint.b) << "," << int(picture.tint.a);
    }
    void Add(BaseUnit& unit) {
        m_text << " health=" << unit.health << "/" << unit.maxHealth;
        for (const Stat* one : {&unit.moveSpeed, &unit.attackInterval, &unit.armor, &unit.resistance, &unit.attackRange,
                                &unit.regenRate, &unit.lifeSteal, &unit.minDamage, &unit.maxDamage,
                                &unit.minRangedDamage, &unit.maxRangedDamage, &unit.critChance, &unit.critDamage})
            m_text << " " << float(*one) << "/" << one->Base();
        m_text << " takes";
        for (const DamageType type : {DamageType::PHYSICS, DamageType::MAGIC, DamageType::DIRECT})
            m_text << " " << unit.DamageTaken(100, type);
        m_text << (unit.target ? " aims" : "") << (unit.isReadyToAttack ? " ready" : "")
               << (unit.canAttack ? " armed" : "") << (unit.isSilenced ? " silent" : "") << (unit.isDead ? " dead" : "")
               << (unit.isImmortal ? " immortal" : "") << (unit.IsStunned() ? " stunned" : "")
               << (unit.onNewEffectAdded.IsEmpty() ? "" : " guarded")
               << (unit.onEffectRemoved.IsEmpty() ? "" : " watched") << " effects=" << unit.myEffects.size()
               << " blows=" << unit.attackAnimationSpeed << " steps=" << unit.moveAnimationSpeed;
    }
    std::ostringstream m_text;
};
