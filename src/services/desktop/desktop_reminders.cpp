#include "base/launch_options.h"
#include "player/days/device_reminders.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>
#include <fstream>

// Shows reminders with the desktop's own tools, systemd timers and notify-send, which also work while the game is
// closed. If one is missing, reminders only appear in the log. Clicking a notification does nothing.
class DesktopReminders : public Engine::Tracked {
public:
    DesktopReminders() {
        DeviceReminders::Scheduled.Add<&DesktopReminders::Schedule>(this);
        DeviceReminders::Cancelled.Add<&DesktopReminders::Cancel>(this);
    }

private:
    using Arguments = std::vector<std::string>;

    static bool IsInstalled(const char* program) {
        std::string folders = std::getenv("PATH") ? std::getenv("PATH") : "";
        for (size_t start = 0; start < folders.size();) {
            const size_t end = std::min(folders.find(':', start), folders.size());
            if (access((folders.substr(start, end - start) + "/" + program).c_str(), X_OK) == 0) return true;
            start = end + 1;
        }
        return false;
    }
    static bool CanRemind() {
        static const bool can =
            IsInstalled("systemd-run") && IsInstalled("notify-send") && std::getenv("XDG_RUNTIME_DIR");
        return can && !LaunchOptions::Get().headless;
    }

    // Runs the program directly: a shell would interpret the texts.
    static void Run(Arguments words) {
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        pid_t process = 0;
        if (posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0)
            waitpid(process, nullptr, 0);
    }
    static std::string SystemdUnit(const std::string& id) { return "valdric-kest-reminder-" + id; }
    // For each reminder that was shown, a file with the number that the desktop gave to its notification.
    static std::filesystem::path ShownFolder() {
        return std::filesystem::path(std::getenv("XDG_RUNTIME_DIR")) / "valdric-kest-reminders";
    }

    void Schedule(const LocalNotification& reminder) {
        if (!CanRemind()) return;
        const time_t time = time_t(reminder.deliveryTime);
        char moment[32] = "";
        std::strftime(moment, sizeof moment, "%Y-%m-%d %H:%M:%S", std::localtime(&time));
        const std::string unit = SystemdUnit(std::to_string(reminder.id));
        std::error_code ignored;
        std::filesystem::create_directories(ShownFolder(), ignored);
        Run({"systemctl", "--user", "--quiet", "stop", unit + ".timer"});  // an earlier reminder with this id
        Run({"systemd-run", "--user", "--quiet", "--collect", "--unit=" + unit, std::string("--on-calendar=") + moment,
             "--property=StandardOutput=file:" + (ShownFolder() / unit).string(), "notify-send", "--print-id",
             "--app-name=Valdric Kest", "--", reminder.title, reminder.body});
    }
    void Cancel() {
        if (!CanRemind()) return;
        Run({"systemctl", "--user", "--quiet", "stop", SystemdUnit("*") + ".timer"});
        std::error_code ignored;
        for (const auto& shown : std::filesystem::directory_iterator(ShownFolder(), ignored))
            if (std::string number; std::ifstream(shown.path()) >> number)
                Run({"busctl", "--user", "--expect-reply=no", "call", "org.freedesktop.Notifications",
                     "/org/freedesktop/Notifications", "org.freedesktop.Notifications", "CloseNotification", "u",
                     number});
        std::filesystem::remove_all(ShownFolder(), ignored);
    }
};

static DesktopReminders reminders;
