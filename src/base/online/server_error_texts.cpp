#include "server_error_texts.h"

#include "ui/ui.h"
#include "wire/untrusted_json.h"

#include <nlohmann/json.hpp>

static std::string FindText(const std::string& key) {
    const std::string& text = Ui::Get().texts.Get(key);
    return text.empty() || text == key ? Ui::Get().texts.Get("social/error") : text;
}

std::string ServerErrorTexts::Text(int code) { return FindText("server_message/" + std::to_string(code)); }
std::string ServerErrorTexts::GiftCodeText(int code) {
    return FindText("giftcode_server_message/" + std::to_string(code));
}

std::string ServerErrorTexts::TextOfReply(const std::string& body) {
    const auto reply = UntrustedJson::Parse(body);
    const auto code = reply.is_object() ? reply.find("code") : reply.end();
    return code != reply.end() && code->is_number_integer() ? Text(code->get<int>()) : FindText("social/error");
}
