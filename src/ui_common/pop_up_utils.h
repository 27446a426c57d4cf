#pragma once
#include <functional>
#include <string>

// What a question asks, and who hears the answer. Empty words take the usual ones.
struct RequirePopupData {
    std::string details, title, btnOkName, btnExitName;
    std::function<void(bool)> callback;  // once, when the question has gone; false for all but the yes button
};

struct NotifyRequirePopupData {
    std::string title, content;
};

struct NotifyButtonPopupData {
    std::string Title, ButtonName, Content;
    std::function<void(bool)> Callback;  // true: by the button
};

// Opens the popups that all features share. All words are given in the player's language.
class PopUpUtils {
public:
    using Callback = std::function<void()>;
    using Answer = std::function<void(bool)>;
    static void ShowNotifyPopup(const std::string& value);  // goes by itself
    static void ShowNotifyError();
    static void ShowNotifyRequirePopup(const std::string& title, const std::string& value, Callback onActive = {},
                                       Callback onDeactive = {});
    static void ShowNotifyRequireLargePopup(const std::string& title, const std::string& value,
                                            Callback onActive = {}, Callback onDeactive = {});
    static void ShowNotifyButtonPopup(const std::string& value, const std::string& title, const std::string& btnName,
                                      Answer callback, Callback onActive = {}, Callback onDeactive = {});
    static void ShowRequirePopup(const std::string& question, Answer callback, const std::string& title = "",
                                 const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequirePopupYesNo(const std::string& question, Answer callback, const std::string& title = "",
                                      const std::string& btnExitName = "", const std::string& btnOkName = "");
    static void ShowRequireForceUpdatePopup(const std::string& question, Answer callback,
                                            const std::string& title = "", const std::string& btnExitName = "",
                                            const std::string& btnOkName = "");
};
