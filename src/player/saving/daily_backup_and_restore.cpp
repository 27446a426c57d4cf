#include "daily_backup_and_restore.h"

#include "base/build_settings.h"
#include "base/online/backup_client.h"
#include "design/texts/phrases.h"
#include "player/dialogue.h"

static bool CheckCan(int number, int limit) {
    const BackupClient& client = BackupClient::Instance();
    const char* refusal = number >= limit        ? "worldmap/max_number"
                          : !client.IsSignedIn() ? "social/not_autheticate"
                          : !client.IsOnline()   ? "social/connect_internet"
                                                 : nullptr;
    if (refusal) Dialogue::Now().Tell(Phrases::GetText(refusal));
    return !refusal;
}

bool DailyBackupAndRestore::CheckCanBackup() const {
    return CheckCan(numberBackup, BuildSettings::Instance().limitBackUp);
}
bool DailyBackupAndRestore::CheckCanRestore() const {
    return CheckCan(numberRestore, BuildSettings::Instance().limitRestore);
}

void DailyBackupAndRestore::IncreaseRestoreNumber(int currentNumberRestore) {
    numberRestore = std::max(numberRestore, currentNumberRestore + 1);
    isJustRestore = true;
}
