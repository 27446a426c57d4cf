#include "daily_backup_counts.h"

#include "base/build_settings.h"
#include "base/online/backup_client.h"
#include "design/texts/phrases.h"
#include "player/player_dialogs.h"

static bool RequireAllowed(int number, int limit) {
    const BackupClient& client = BackupClient::Instance();
    const char* refusal = number >= limit        ? "worldmap/max_number"
                          : !client.IsSignedIn() ? "social/not_autheticate"
                                                 : nullptr;
    if (refusal) PlayerDialogs::Get().ShowMessage(Phrases::GetText(refusal));
    return !refusal;
}

bool DailyBackupCounts::RequireBackupAllowed() const {
    return RequireAllowed(backups, BuildSettings::Instance().limitBackUp);
}
bool DailyBackupCounts::RequireRestoreAllowed() const {
    return RequireAllowed(restores, BuildSettings::Instance().limitRestore);
}

void DailyBackupCounts::CountRestore(int restoresBefore) {
    restores = std::max(restores, restoresBefore + 1);
    wasJustRestored = true;
}
