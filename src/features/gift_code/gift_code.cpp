#include "gift_code.h"

#include "base/build_settings.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/identity.h"
#include "base/online/wire/untrusted_json.h"
#include "base/types/special_item_type.h"
#include "design/goods/rune_item.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/grant_handler.h"
#include "player/profile.h"
#include "player/rewards.h"

#include <nlohmann/json.hpp>

#include <set>

using nlohmann::json;

void GiftCode::Send(const std::string& path, const std::string& code, Callback callback) {
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    if (!endpoint) return callback(FAIL, "");
    const std::string token = Identity::Token(), provider = "12", game = GameClient::GAME_ID;  // 12: Linux
    const std::string time = std::to_string(GameClient::ServerTime());
    const std::string hash =
        HashHelper::HashSHA256(provider + token + NormaliseGiftCode(code) + game + time + endpoint->giftCodeKey);
    const Fields form = {{"auth_provider", provider}, {"auth_token", token}, {"code", code},
                         {"game_id", game},           {"create_time", time}, {"hash", hash}};
    const auto read = [callback](const Response& response) {
        try {
            const json reply = UntrustedJson::Parse(response.body);
            const int result = reply.at("code");
            // The response was damaged in transit. When the player tries again, the server repeats it.
            if (result == SUCCESS && response.status != HttpStatus::OK) return callback(FAIL, "");
            callback(result, result == SUCCESS ? reply.at("data").get<std::string>() : "");
        } catch (const json::exception&) {
            callback(FAIL, "");
        }
    };
    GameClient::Send({"POST", path, form, {{"api_version", std::to_string(endpoint->apiVersion)}}, ""},
                     GameClient::Headers::NONE, read);
}

bool GiftCode::CanBring(ItemType type) {
    using enum ItemType;
    static const std::set<ItemType> allowed = {Gem,          Crystal,     Power,     Hero,
                                               Rune,         RuneKeyOpen, VipPoint,  SpecialItem,
                                               ANCIENT_COIN, SILVER_DUST, GOLD_DUST, TournamentEnergy};
    // Testers also receive what only developers need, such as UnlockMapTo.
    return allowed.contains(type) || (BuildSettings::Instance().isTest && GrantHandler::Find(type));
}

static std::shared_ptr<BaseItem> ReadItem(const json& row) {
    const auto readInRange = [&](const char* name, int lowest, int highest) {
        const int64_t value = row.value(name, int64_t(lowest));
        if (value < lowest || value > highest) throw std::runtime_error(std::string(name) + " is out of range");
        return int(value);
    };
    constexpr int kMaxNumber = 100'000, kHighestId = 1000, kStars = 4, kLevels = 15;
    const ItemType type = ItemType(readInRange("type", 0, kHighestId));
    if (!GiftCode::CanBring(type)) throw std::runtime_error("no code brings " + NameOf(type));
    const int id = readInRange("id", 0, kHighestId), number = readInRange("number", 1, kMaxNumber);
    if (type != ItemType::Rune) return std::make_shared<BaseItem>(id, number, int(type));
    return std::make_shared<RuneItem>(RuneType(readInRange("id", 0, int(RuneType::None) - 1)),
                                      readInRange("star", 0, kStars), readInRange("level", 0, kLevels),
                                      readInRange("number", 1, 100));
}

Gifts GiftCode::ParseItems(const std::string& data) {
    Gifts items;
    const json reply = UntrustedJson::Parse(data);
    for (const json& row : reply.at("items")) items.push_back(ReadItem(row));
    return items;
}

std::optional<Gifts> GiftCode::ReadGifts(const std::string& data) {
    try {
        return Draw(ParseItems(data));
    } catch (const std::exception& error) {
        Log::Error(std::string("[GiftCode] These gifts cannot be taken: ") + error.what());
        return {};
    }
}

void GiftCode::Give(const Gifts& gifts, const std::string& source, const std::string& sourceId) {
    Gifts choices, others;
    for (const auto& gift : gifts) {
        const bool isChoice =
            gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
        (isChoice ? choices : others).push_back(gift);
    }
    Rewards::Give(others, true, source, sourceId);
    Profile<UnclaimedGifts>().Add(choices);
}
