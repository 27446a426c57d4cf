#pragma once
#include "design/goods/gifts.h"

// Claims gift codes from the server.
class GiftCode {
public:
    // ServerErrorTexts has the other codes.
    static constexpr int SUCCESS = 0, FAIL = 1, SERVER_ERROR = 2, INVALID_INPUT_DATA = 5;
    using Callback = std::function<void(int code, const std::string& data)>;

    static void Claim(const std::string& code, Callback callback) { Send("giftcode/claim", code, std::move(callback)); }
    // Answers like Claim, but does not use up the code. For developers.
    static void Check(const std::string& code, Callback callback) { Send("giftcode/check", code, std::move(callback)); }

    // Whether a server may give this kind of item. Others could change any part of the save.
    static bool CanBring(ItemType type);

    // Reads the gifts from the server's response. Returns nothing if an item is of a kind that no code may give.
    static std::optional<Gifts> ReadGifts(const std::string& data);
    // The same before random items are drawn. Throws an exception that says what is wrong.
    static Gifts ParseItems(const std::string& data);
    // The server gives the gifts only once, so what the player has to choose waits in UnclaimedGifts for the choice.
    static void Give(const Gifts& gifts, const std::string& source, const std::string& sourceId = "");

private:
    static void Send(const std::string& path, const std::string& code, Callback callback);
};
