#include "server_words.h"

#include "ui/ui.h"
#include "wire/outside_json.h"

#include <nlohmann/json.hpp>

static std::string Find(const std::string& key) {
    const std::string& text = Ui::Get().texts.Get(key);
    return text.empty() || text == key ? Ui::Get().texts.Get("social/error") : text;
}

std::string ServerWords::Text(int code) { return Find("server_message/" + std::to_string(code)); }
std::string ServerWords::GiftCodeText(int code) { return Find("giftcode_server_message/" + std::to_string(code)); }

std::string ServerWords::TextOfReply(const std::string& body) {
    const auto reply = OutsideJson::Read(body);
    const auto code = reply.is_object() ? reply.find("code") : reply.end();
    return code != reply.end() && code->is_number_integer() ? Text(code->get<int>()) : Find("social/error");
}
