#include "server_backup_client.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "game_client.h"
#include "identity.h"
#include "server_error_texts.h"
#include "wire/string_compressor.h"

bool ServerBackupClient::IsOnline() const { return GameClient::IsOnline(); }

bool ServerBackupClient::IsLocal() const {
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    return endpoint && endpoint->isEmbedded;
}

void ServerBackupClient::Backup(const std::string& document, const std::string& description,
                                const ReplyCallback& reply) {
    const auto callback = [reply](const std::string& body, int status) {
        if (status == HttpStatus::OK)
            LocalStorage::Get().SetString("time_backup", std::to_string(GameClock::Instance().NowInSeconds()));
        if (reply) reply(body, status);
    };
    Fields headers = GameClient::OriginHeaders();
    headers.emplace_back("type", description == BY_HAND ? "1" : "0");
    headers.emplace_back("description", description);
    GameClient::SendPostText("data/save", StringCompressor::CompressString(document), callback, std::move(headers));
}

// A backup that cannot be decompressed is an error, never an empty profile.
static void Load(const std::string& token, const BackupClient::ReplyCallback& reply) {
    const auto callback = [reply](const std::string& body, int status) {
        if (status != HttpStatus::OK || body.empty()) return reply(body, status);
        const auto document = StringCompressor::DecompressString(body);
        if (document) reply(*document, HttpStatus::OK);
        else reply(ServerErrorTexts::TextOfReply(""), HttpStatus::SERVER_ERROR);
    };
    GameClient::SendGet("data/load", {}, callback, GameClient::Headers::SECURED, token, GameClient::OriginHeaders());
}

void ServerBackupClient::Restore(const ReplyCallback& reply) { Load("", reply); }

void ServerBackupClient::RestoreWithKey(const std::string& key, const ReplyCallback& reply) {
    Load(Identity::Token(key), reply);
}
