#pragma once
#include "player/profile.h"

// A part of the stored document "shop_data". Each feature keeps its own part in its own folder, and gets it with
// Profile<ItsClass>(). All parts share the document, so a name in it must never be reused.
class ShopRecord : public Record {
public:
    void SaveSoon() override;

protected:
    // With a name, the members are stored in an object of that name, otherwise directly in the document.
    explicit ShopRecord(const char* name = "") : m_name(name) {}

private:
    friend class ShopData;
    const char* m_name;
};

// The section that contains all ShopRecords, one of each class. Any use of Profile<ItsClass>() registers a class.
class ShopData : public Section {
public:
    ShopData();
    ShopData& operator=(const ShopData& other);  // copies each record in place
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = ShopData(); }
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    template<std::derived_from<ShopRecord> T>
    T& Get() {
        return static_cast<T&>(*m_records[recordIndex<T>]);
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
    static inline const size_t recordIndex = RegisterRecord<T>();  // initialised before main

    std::vector<std::unique_ptr<ShopRecord>> m_records;  // by `recordIndex`
};

template<std::derived_from<ShopRecord> T>
T& Profile() {
    return Profile<ShopData>().Get<T>();
}
