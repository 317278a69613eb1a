#include "game/songs/ConfigSongDataItem.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Pattern.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/songlists/commerce/ChartRankingManager.h"

namespace game {
namespace {

// The colours of a song that brings its own background.
struct BackgroundCustomData {
    std::string backgroundUrl, songNameColor, artistNameColor;
    DESCRIBED(BackgroundCustomData, backgroundUrl, (artistNameColor, "artisNameColor"), songNameColor)
};

void EachPiece(std::string_view text, engine::FunctionRef<void(std::string_view piece)> visit) {
    while (!text.empty()) {
        const std::size_t end = std::min(text.find_first_of(",;"), text.size());
        const std::string_view piece = text.substr(0, end);
        if (!piece.empty() && piece.find(' ') == piece.npos) visit(piece);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

template <class T, class Make>
const T& Once(std::optional<T>& kept, Make make) {
    if (!kept) kept = make();
    return *kept;
}

std::vector<float> Scaled(const std::vector<float>& clips, const std::vector<float>& speeds) {
    std::vector<float> scaled;
    if (clips.empty() || speeds.empty()) return scaled;
    scaled.push_back(clips[0]);
    for (std::size_t i = 1; i < speeds.size(); ++i) {
        const float length = clips[std::min(clips.size() - 1, i)] - clips[std::min(clips.size() - 1, i - 1)];
        scaled.push_back(scaled.back() + length / speeds[i - 1]);
    }
    return scaled;
}

bool IsBlank(std::string_view text) { return engine::Trim(text).empty(); }

// 123, "My+Song.mp3", 2.7: Downloads/2_123_My_Song.mp3. A zero would end the name early wherever it is used as a path.
std::string FileName(int id, std::string_view address, float version) {
    std::string name(address.substr(address.rfind('/') + 1));
    if (std::erase(name, '\0') > 0) LogV2::LogError("SongnameError = " + name);
    std::erase_if(name, [](char c) { return c == '"' || c == '%'; });
    std::replace(name.begin(), name.end(), '+', '_');
    name = fmt::format("{}_{}", id, name);
    return DownloadPath(version > 0 ? fmt::format("{}_{}", engine::Truncate32(version), name) : name);
}

}  // namespace

const std::string& ConfigSongDataItem::IdToString() const {
    if (idToString_.empty()) idToString_ = std::to_string(id);
    return idToString_;
}

bool ConfigSongDataItem::Equals(const ConfigSongDataItem& other) const {
    return id > 0 && other.id > 0 ? id == other.id : zrmID == other.zrmID;
}

SongTypes ConfigSongDataItem::Types_S() const {
    if (type_ == SongTypes::NONE && !types_Str.empty()) type_ = GetTypesFromString(types_Str);
    return type_;
}

std::string ConfigSongDataItem::songTypeAnalyticsName() const {
    std::string name = engine::ToLower(types_Str);
    constexpr std::pair<const char*, const char*> kNames[] = {{"pack_popular_nor", "pack_popular"},
                                                              {"pack_video", "unlock_by_video"},
                                                              {"pack_diamond", "ruby"},
                                                              {"pack_coin", "coin"}};
    for (const auto& [type, told] : kNames) name = engine::Replace(name, type, told);
    return name;
}

const std::vector<std::string>& ConfigSongDataItem::SongGenres() const {
    return Once(genres_, [this] { return GetStringFromString(genre); });
}
const std::vector<std::string>& ConfigSongDataItem::SongCountry() const {
    return Once(countries_, [this] { return GetStringFromString(country); });
}
bool ConfigSongDataItem::IsCountrySupport(std::string_view countryCode) const {
    return std::ranges::any_of(SongCountry(), [&](auto& one) { return engine::SameInAnyCase(one, countryCode); });
}

void ConfigSongDataItem::ParseDataJsonBackgroundConfig(std::string_view json) {
    if (IsBlank(json)) return;
    BackgroundCustomData own;
    if (const engine::Problems problems = engine::ReadJson(own, json); !problems.empty()) {
        return LogV2::LogError("ParseDataJsonBackgroundConfig failed: " + engine::ToText(problems));
    }
    const auto take = [](std::string& to, std::string& from) { to = IsBlank(from) ? "" : std::move(from); };
    take(backgroundUrl, own.backgroundUrl);
    take(songNameColor, own.songNameColor);
    take(artistNameColor, own.artistNameColor);
}

const std::vector<float>& ConfigSongDataItem::SongTrackClip() const {
    return Once(clips_, [this] { return GetListFloatFromString(str_SongClip); });
}
const std::vector<float>& ConfigSongDataItem::SongTrackSpeed() const {
    return Once(speeds_, [this] { return GetListFloatFromString(str_SongSpeed); });
}
const std::vector<float>& ConfigSongDataItem::SongTrackClipScaled() const {
    return Once(clipsScaled_, [this] { return Scaled(SongTrackClip(), SongTrackSpeed()); });
}

float ConfigSongDataItem::GetSpeedinGameTrack(int track) const {
    const int count = static_cast<int>(SongTrackClip().size());
    return gameSpeedBegin + gameSpeedIncrease * static_cast<float>(count ? track / count : 0);
}

void ConfigSongDataItem::UpdateSongSpeed(std::string speeds) {
    str_SongSpeed = std::move(speeds);
    speeds_ = GetListFloatFromString(str_SongSpeed);
}
void ConfigSongDataItem::UpdateSongTrackClip(float duration) {
    clips_ = {0, 0.3f * duration, 0.6f * duration};
    autoSongTrackClip_ = true;
    UpdateSongTrackScale();
}
void ConfigSongDataItem::UpdateSongTrackScale() {
    if (!SongTrackClip().empty() && !SongTrackSpeed().empty()) clipsScaled_ = Scaled(*clips_, *speeds_);
}

const std::vector<std::string>& ConfigSongDataItem::SubSongIDs() const {
    return Once(subSongIds_, [this] {
        static const engine::Pattern ids("^[0-9]+(?:;?[0-9]+)*$");
        return ids.IsIn(multiDiff) ? engine::Split(multiDiff, ";") : std::vector<std::string>();
    });
}
bool ConfigSongDataItem::HasSubSongs() const {
    return !SubSongIDs().empty() && Singleton::FeatureConfig().MultiDifficultyConfig.IsEnabled();
}

SongList ConfigSongDataItem::GetAllDifficulties() {
    const SongPtr parent = ParentSong.expired() ? shared_from_this() : ParentSong.lock();
    SongList all{parent};
    if (parent->SubSongs) all.insert(all.end(), parent->SubSongs->begin(), parent->SubSongs->end());
    std::ranges::stable_sort(all, {}, [](const SongPtr& song) { return song->songDifficulty; });
    return all;
}
SongList ConfigSongDataItem::GetHarderDifficulties(int count) {
    SongList harder = GetAllDifficulties();
    std::erase_if(harder, [this](const SongPtr& song) { return song->songDifficulty <= songDifficulty; });
    harder.resize(std::min(harder.size(), static_cast<std::size_t>(std::max(count, 0))));
    return harder;
}

const std::string& ConfigSongDataItem::GetMidiUrl() const {
    return IsBlank(musicaliztionMidi) ? urlNoteData : musicaliztionMidi;
}
std::string ConfigSongDataItem::GetNoteDataName() const { return FileName(id, GetMidiUrl(), versionNoteData); }
std::string ConfigSongDataItem::GetAudioFileName() const { return FileName(id, urlAudioFile, versionAudioFile); }
std::string ConfigSongDataItem::GetLocalNoteDataPath() const {
    return engine::TheDataFolder().PathOf(GetNoteDataName());
}
std::string ConfigSongDataItem::GetLocalAudioFilePath() const {
    return engine::TheDataFolder().PathOf(GetAudioFileName());
}

int ConfigSongDataItem::GetPriceWithOffer() const {
    const SongTypes type = Types_S();
    const bool inDiamonds = type == SongTypes::RUBY || type == SongTypes::PACK_DIAMOND;
    const bool inCoins = type == SongTypes::COIN || type == SongTypes::PACK_COIN;
    if (!inDiamonds && !inCoins) return 0;
    const int base = inDiamonds ? priceRuby : priceCoin;
    const float part = offer < 1 ? offer : offer / 100;
    return std::max(0, static_cast<int>(std::ceil(static_cast<float>(base) - part * static_cast<float>(base))));
}

bool ConfigSongDataItem::IsSafe() {
    constexpr SongTypes kSold[] = {SongTypes::COIN, SongTypes::RUBY, SongTypes::PACK_COIN, SongTypes::PACK_DIAMOND};
    if (!std::exchange(isCheckInChart_, true) && offer <= 0 && std::ranges::find(kSold, Types_S()) != std::end(kSold) &&
        ConfigManager::Instance().GameConfigsFrb().saleSongInChart) {
        const float sale = ChartRankingManager::Instance().SongInTopChart(id);
        if (sale > 0) offer = std::trunc(sale);
    }
    return offer > 0;
}

SongPtr ConfigSongDataItem::Clone() const {
    auto copy = std::make_shared<ConfigSongDataItem>(*this);
    const ConfigSongDataItem plain;
    // What a copy does not take over: its place among the variants, and whatever is worked out again.
    copy->typeData = plain.typeData;
    copy->SetSubSongIDs(SubSongIDs());
    copy->ParentSong.reset();
    copy->IsSubSong = false;
    copy->country = plain.country;
    copy->manualContentSpeed = plain.manualContentSpeed;
    copy->multiDiff.clear();
    copy->moodchangeSound.clear();
    copy->ArtistGroupID.clear();
    copy->IsQuickPlayed = false;
    copy->IsBlueprint = false;
    copy->fakePackid = 0;
    copy->decade.clear();
    copy->currentVideoPlayTime = 0;
    copy->reco_song_ids.clear();
    copy->reco_playlist_global_v1.clear();
    copy->autoContentSpeed = 0;
    copy->tmpCover.clear();
    copy->type_ = SongTypes::NONE;
    copy->idToString_.clear();
    copy->clips_ = copy->speeds_ = copy->clipsScaled_ = {};
    copy->genres_ = copy->countries_ = {};
    return copy;
}

std::vector<float> ConfigSongDataItem::GetListFloatFromString(std::string_view text) {
    std::vector<float> numbers;
    EachPiece(text, [&](std::string_view piece) {
        if (const auto number = engine::ParseNumber<float>(piece)) return numbers.push_back(*number);
        LogV2::LogError(fmt::format("Error:{},{},not a number", piece, text));
    });
    return numbers;
}
std::vector<std::string> ConfigSongDataItem::GetStringFromString(std::string_view text) {
    std::vector<std::string> pieces;
    EachPiece(text, [&](std::string_view piece) { pieces.push_back(engine::Trim(piece)); });
    return pieces;
}
SongTypes ConfigSongDataItem::GetTypesFromString(std::string_view text) {
    return static_cast<SongTypes>(engine::TypeOf<SongTypes>().Number(text).value_or(0));
}

SongList::const_iterator FindSong(const SongList& songs, const ConfigSongDataItem& song) {
    return std::ranges::find_if(songs, [&](const SongPtr& one) { return one->Equals(song); });
}
bool ContainsSong(const SongList& songs, const ConfigSongDataItem& song) {
    return FindSong(songs, song) != songs.end();
}
bool RemoveSong(SongList& songs, const ConfigSongDataItem& song) {
    const auto found = FindSong(songs, song);
    if (found == songs.end()) return false;
    songs.erase(found);
    return true;
}

}  // namespace game
