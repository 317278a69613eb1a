/*
 * Holds the imported songs and the player's results in one Kept object, which TheKept loads from
 * two files and all accessors share. Changes are made in place through the references that
 * LocalSongPackData and PlayerData return, and reach the disk through Write, which encodes the
 * JSON. Load is the way back. A new song or a changed favourite is announced on the MessageBus
 * after saving; a better result is reported by the return value of UpdateSongData instead.
 */
#include "game/charts/imported/LocalSong.h"

#include <filesystem>

#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/web/Web.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

constexpr std::string_view kLog = "load_song_data";

// What a file holds. One that makes no sense is set aside, so that nobody writes over what might be mended.
template <class T>
T Read(const std::string& fileName) {
    const std::string json = LocalSong::Load(fileName);
    if (const auto data = json.empty() ? nullptr : FileUtilities::JsonDeserialize<T>(json)) return std::move(*data);
    // Tells a file that cannot be read from one that was never written. The latter simply gives
    // the defaults.
    if (FileUtilities::IsFileExist(fileName)) engine::TheDataFolder().SetAside(fileName);
    return {};
}

// The player has chosen this file, so the game may read it.
void Allow(const std::string& audio) { engine::TheWeb().hosts.AllowFile(engine::Replace(audio, "file://", "")); }

std::string NameOf(const LocalSongPack::LocalSongItem& song) {
    return engine::PlainName(std::filesystem::path(song.urlAudioFile).stem().string());
}

// JSON holds UTF-8 only, and a path may be anything.
void KeepPath(LocalSongPack::LocalSongItem& song) {
    // Bytes that are not valid UTF-8 do not survive the way to UTF-16 and back. For such a path an
    // escaped copy is saved, from which Kept restores urlAudioFile at the next load.
    const bool isText = engine::FromUtf16(engine::ToUtf16(song.urlAudioFile)) == song.urlAudioFile;
    song.escapedAudioFile = isText ? "" : engine::EscapeUrl(song.urlAudioFile);
}

struct Kept {
    LocalSongPack::LocalSongPackData pack = Read<LocalSongPack::LocalSongPackData>(LocalSong::FILE_PATH);
    LocalSong::LocalSongPlayerData player = Read<LocalSong::LocalSongPlayerData>(LocalSong::PLAYER_DATA_FILE_PATH);
    Kept() {
        // The loop below follows every pointer, so null entries must go first.
        std::erase(pack.songDataItems, nullptr);
        for (int place = 0; const LocalSong::Item& item : pack.songDataItems) {
            // The place is not among the saved fields and is counted anew at each load.
            item->index = ++place;
            // Must come before NameOf and Allow, which both work on the restored path.
            if (!item->escapedAudioFile.empty()) item->urlAudioFile = engine::UnescapeUrl(item->escapedAudioFile);
            item->songName = NameOf(*item);  // older versions kept the name of the file as it was
            Allow(item->urlAudioFile);
        }
    }
};
Kept& TheKept() {
    static const engine::PerRun<Kept> kept;
    return *kept;
}

LocalSong::Item Find(const std::string& audioPath) {
    const auto& songs = LocalSong::LocalSongPackData().songDataItems;
    const auto found = std::ranges::find(songs, audioPath, &LocalSongPack::LocalSongItem::urlAudioFile);
    return found == songs.end() ? nullptr : *found;
}

bool SavePlayerData() { return LocalSong::Save(LocalSong::PLAYER_DATA_FILE_PATH, LocalSong::PlayerData()); }

}  // namespace

void LocalSong::Init() {
    engine::Preferences& preferences = engine::ThePreferences();
    // -1 means that nothing is stored yet. The funnel's steps are set in that one run; later runs
    // find the 1 and pass by.
    if (preferences.Int(FUNNEL_FOR_NEW_USER, -1) == -1) {
        preferences.SetInt(FUNNEL_FOR_NEW_USER, 1);
        preferences.Save();
        AnalyticsHelper::UploadLocalContent() = {
            "FN_UploadLocalContent_upload_click", "FN_UploadLocalContent_popupimport_show",
            "FN_UploadLocalContent_popupimport",  "FN_UploadLocalContent_import",
            "FN_UploadLocalContent_songstart",    "FN_UploadLocalContent_songend"};
    }
    // Loads now, which also allows the files of all known songs before one is played.
    TheKept();
}

bool LocalSong::IsActiveLocalSong() { return AbtestController::Instance().GetOptionAb("AB_LOCAL_SONG") != -1; }
LocalSongPack::LocalSongPackData& LocalSong::LocalSongPackData() { return TheKept().pack; }
LocalSong::LocalSongPlayerData& LocalSong::PlayerData() { return TheKept().player; }

bool LocalSong::IsExist(const std::string& audioPath) { return Find(audioPath) != nullptr; }

LocalSong::Item LocalSong::AddLocalSong(const std::string& audioPath) {
    if (audioPath.empty()) return nullptr;
    // A known song comes back as it is, with nothing saved or announced.
    if (const Item known = Find(audioPath)) return known;

    LocalSongPack::LocalSongPackData& pack = LocalSongPackData();
    const auto song = std::make_shared<LocalSongPack::LocalSongItem>();
    // Ids go on from the greatest in the pack: after 100000 and 100004 comes 100005. The first
    // song gets START_ID.
    song->id = START_ID;
    if (!pack.songDataItems.empty())
        song->id = (*std::ranges::max_element(pack.songDataItems, {}, &LocalSongPack::LocalSongItem::id))->id + 1;
    song->urlAudioFile = audioPath;
    KeepPath(*song);
    Allow(audioPath);
    // Needs urlAudioFile, from which the name is taken.
    song->songName = NameOf(*song);
    pack.songDataItems.insert(pack.songDataItems.begin(), song);
    pack.isExpanded = true;
    // The new song stands in front, so all others move down by one.
    for (int place = 0; const Item& item : pack.songDataItems) item->index = ++place;

    Save();
    engine::ThePreferences().SetInt("free_trial_import_song", 1);
    MessageBus::Announce({MessageBusType::LocalSongDataChanged, {}});
    return song;
}

bool LocalSong::IsFavorite(int id) { return Contains(PlayerData().favoritedSongs, id); }

void LocalSong::SetFavorite(int id, bool favorite) {
    // Keeps an id from being listed twice and spares a write when nothing changes.
    if (IsFavorite(id) == favorite) return;
    if (favorite) PlayerData().favoritedSongs.push_back(id);
    else std::erase(PlayerData().favoritedSongs, id);
    SavePlayerData();
    MessageBus::Announce({MessageBusType::FavoriteChanged, {}});
}

// Null without a record. The pointer leads into a vector, so do not hold it across KeepResult,
// which may add a record and move the others.
PlayerSongModel* LocalSong::GetSongData(int id) {
    auto& songs = PlayerData().songs;
    const auto found = std::ranges::find(songs, id, &PlayerSongModel::id);
    return found == songs.end() ? nullptr : &*found;
}

bool LocalSong::IsImported(int id) {
    return std::ranges::any_of(LocalSongPackData().songDataItems, [id](const Item& song) { return song->id == id; });
}

void LocalSong::KeepResult(int id, int crown, int star, int score) {
    if (!IsImported(id)) return;
    // UpdateSongData changes existing records only, so the first result of a song needs an empty
    // one to improve on.
    if (!GetSongData(id)) PlayerData().songs.emplace_back(id, 0, 0, 0, 0, false, "");
    UpdateSongData(id, crown, star, score, false);
}

bool LocalSong::UpdateSongData(int id, int crown, int star, int score, bool isWatchRewarded) {
    PlayerSongModel* record = GetSongData(id);
    if (!record) return false;
    // Taken before the record's crowns change below, since both the stars and the crowns depend on
    // it.
    const bool moreCrowns = record->crown < crown;
    bool changed = score > record->score;
    record->score = std::max(score, record->score);
    // With a record of 1 crown, 3 stars and 500 points, a result of 2 crowns, 1 star and 400
    // points leaves 2 crowns, 1 star and 500 points. With equal crowns, 1 star would not replace
    // 3.
    if (star != record->star && (moreCrowns || record->star < star)) {  // stars are counted anew for each crown
        record->star = star;
        changed = true;
    }
    if (moreCrowns || record->isWatchRewarded != isWatchRewarded) {
        // max is needed because a changed reward flag alone leads here too, perhaps with fewer
        // crowns.
        record->crown = std::max(crown, record->crown);
        record->isWatchRewarded = isWatchRewarded;
        changed = true;
    }
    if (changed) SavePlayerData();
    return changed;
}

bool LocalSong::Save() { return Write(FILE_PATH, FileUtilities::JsonSerialize(LocalSongPackData()), "Saved: "); }

bool LocalSong::Write(const std::string& fileName, const std::string& json, const std::string& note) {
    // Empty JSON is not written, so it cannot replace a good file.
    if (json.empty() || !FileUtilities::SaveFile(FileUtilities::EncodeData(json), fileName)) return false;
    LogV2::Log(kLog, note + json);
    return true;
}

std::string LocalSong::Load(const std::string& fileName) {
    const auto text = FileUtilities::LoadFile(fileName);
    if (!text) return {};
    // Logs the text as stored, before decoding.
    LogV2::Log(kLog, fileName + " ---> loaded: " + *text);
    return FileUtilities::DecodeData(*text);
}

}  // namespace game
