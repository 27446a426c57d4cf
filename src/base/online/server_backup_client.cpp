#include "server_backup_client.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "game_client.h"
#include "identity.h"
#include "server_error_texts.h"
#include "wire/string_compressor.h"

bool ServerBackupClient::IsOnline() const { return GameClient::IsOnline(); }

std::string ServerBackupClient::ServerName() const {
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    return endpoint ? endpoint->host : "";
}

bool ServerBackupClient::IsLocal() const {
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    return endpoint && endpoint->isEmbedded;
}

std::string ServerBackupClient::Pack(const std::string& document) const {
    return StringCompressor::CompressString(document);
}

void ServerBackupClient::Backup(const std::string& packed, const std::string& description, const std::string& known,
                                const ReplyCallback& reply) {
    const auto callback = [reply](const std::string& body, int status) {
        if (status == HttpStatus::OK)
            LocalStorage::Get().SetString("time_backup", std::to_string(GameClock::Instance().NowInSeconds()));
        reply(body, status);
    };
    Fields headers = GameClient::OriginHeaders();
    headers.emplace_back("type", description == BY_HAND ? "1" : "0");
    headers.emplace_back("description", description);
    headers.emplace_back("if-match", known);
    GameClient::SendPostText("data/save", packed, callback, std::move(headers));
}

// A backup that cannot be decompressed is an error, never an empty profile. It has a tag, so that it can be replaced.
static void Load(const std::string& token, const std::string& known, const BackupClient::CopyCallback& reply) {
    const auto callback = [reply](const std::string& body, int status) {
        if (status != HttpStatus::OK) return reply({body}, status);
        const auto document = body.empty() ? "" : StringCompressor::DecompressString(body);
        if (document) reply({*document, HashHelper::EntityTag(body)}, HttpStatus::OK);
        else reply({ServerErrorTexts::TextOfReply(""), HashHelper::EntityTag(body)}, HttpStatus::SERVER_ERROR);
    };
    Fields headers = GameClient::OriginHeaders();
    headers.emplace_back("if-none-match", known);
    GameClient::SendGet("data/load", {}, callback, GameClient::Headers::SECURED, token, std::move(headers));
}

void ServerBackupClient::Restore(const std::string& known, const CopyCallback& reply) { Load("", known, reply); }

void ServerBackupClient::RestoreWithKey(const std::string& key, const CopyCallback& reply) {
    Load(Identity::Token(key), "", reply);
}
