#pragma once
#include <functional>
#include <string>

// Opens the popups that all features share.
class PopUpUtils {
public:
    static void ShowNotifyPopup(const std::string& value);  // goes by itself after a moment
    // Yes or no; closing it in any other way means no. Empty names are the usual ones.
    static void ShowRequirePopup(const std::string& question, std::function<void(bool)> callback,
                                 const std::string& title = "", const std::string& btnExitName = "",
                                 const std::string& btnOkName = "");
};
