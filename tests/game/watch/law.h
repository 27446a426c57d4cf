#pragma once
#include "observation.h"

// What breaks a law at this moment: nothing, the unit by itself (true), or the unit towards another one.
struct Breach {
    Breach(bool isBroken) : isBroken(isBroken) {}
    Breach(const BaseUnit* other) : isBroken(other), other(other) {}
    bool isBroken;
    const BaseUnit* other = nullptr;
};

// A rule that all units of a kind keep at every moment of every battle. The watcher reports a unit that has been
// breaking it for some seconds. Each law is a function in a source file of laws/:
//
//     LAW(const BaseHero& hero, "ignores an enemy in reach", 0.6f) {
//         return IsFree(hero) && !hero.target ? now.FindEnemyIn(hero.myRange) : nullptr;
//     }
//
// The first parameter may also be a missile or the Battle. The seconds may depend on it. `now` is the Observation. An
// exception stands in the law, with its reason.
#define LAW(...) LAW_NUMBERED(__COUNTER__, __VA_ARGS__)
#define LAW_NUMBERED(...) LAW_FUNCTION(__VA_ARGS__)  // expands the counter
#define LAW_FUNCTION(number, subject, breach, seconds) \
    static float Seconds##number([[maybe_unused]] subject) { return seconds; } \
    static Breach Check##number(subject, const Observation& now); \
    static const Law law##number(breach, &Seconds##number, &Check##number); \
    static Breach Check##number([[maybe_unused]] subject, [[maybe_unused]] const Observation& now)

class AnyLaw {
public:
    static std::vector<const AnyLaw*>& All() {
        static std::vector<const AnyLaw*> all;
        return all;
    }
    const std::string breach;  // as the report says it after the unit's name
    virtual Breach Check(const Component& subject, const Observation& now) const = 0;
    virtual float Seconds(const Component& subject) const = 0;

protected:
    explicit AnyLaw(std::string breach) : breach(std::move(breach)) { All().push_back(this); }
    ~AnyLaw() = default;
};

template<class T>
class Law final : public AnyLaw {
public:
    Law(std::string breach, float (*seconds)(const T&), Breach (*check)(const T&, const Observation&))
        : AnyLaw(std::move(breach)), m_seconds(seconds), m_check(check) {}
    Breach Check(const Component& subject, const Observation& now) const override {
        const T* fitting = subject.As<T>();
        return fitting ? m_check(*fitting, now) : Breach(false);
    }
    float Seconds(const Component& subject) const override { return m_seconds(*subject.As<T>()); }

private:
    float (*m_seconds)(const T&);
    Breach (*m_check)(const T&, const Observation&);
};
