#pragma once
#include "design/goods/gifts.h"

// Asks the server for what a gift code brings.
class GiftCode {
public:
    static constexpr int SUCCESS = 0, FAIL = 1, INVALID_INPUT_DATA = 5;  // more in the server's own texts
    using Callback = std::function<void(int code, const std::string& data)>;

    static void Claim(const std::string& code, Callback answer);

    // The gifts in the answer; none when it holds anything that no code may bring: whoever can answer in the server's
    // place could otherwise change more than the purse.
    static std::optional<Gifts> ReadGifts(const std::string& data);
};
