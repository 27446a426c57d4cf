#pragma once
#include "player/profile.h"

// A part of the stored document "shop_data". Purchases, offers and chests have nothing in common but that document:
// each feature keeps its part in its own folder, and Profile<ItsClass>() is it, everywhere. A name in the document
// belongs to one of them for ever.
class ShopRecord : public Record {
public:
    void SaveSoon() override;

protected:
    // With a name its members stand under it, else beside those of the others.
    explicit ShopRecord(const char* name = "") : m_name(name) {}

private:
    friend class ShopData;
    const char* m_name;
};

// The document itself. Whoever is asked for by Profile is in it.
class ShopData : public Section {
public:
    ShopData();
    ShopData& operator=(const ShopData& other);  // each record stays where it is
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = ShopData(); }
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    template<std::derived_from<ShopRecord> T>
    T& Get() {
        return static_cast<T&>(*m_records[place<T>]);
    }

private:
    struct Kind {
        std::unique_ptr<ShopRecord> (*make)();
        void (*copy)(const ShopRecord& from, ShopRecord& to);
    };
    static std::vector<Kind>& Kinds();
    template<class T>
    static size_t RegisterRecord() {
        Kinds().push_back(
            {[]() -> std::unique_ptr<ShopRecord> { return std::make_unique<T>(); },
             [](const ShopRecord& from, ShopRecord& to) { static_cast<T&>(to) = static_cast<const T&>(from); }});
        return Kinds().size() - 1;
    }
    template<class T>
    static inline const size_t place = RegisterRecord<T>();  // before the game begins

    std::vector<std::unique_ptr<ShopRecord>> m_records;  // by place
};

template<std::derived_from<ShopRecord> T>
T& Profile() {
    return Profile<ShopData>().Get<T>();
}
