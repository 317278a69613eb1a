#include "game/social/share/SocialPost.h"

#include "engine/base/json/Json.h"
#include "engine/draw/TextureFile.h"
#include "engine/web/WebRequest.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char *kFailed = "404", *kNoConnection = "405";

// The names of the modes whose results can be shared. The server knows no languages.
constexpr std::pair<GAME_PLAY_MODE, const char*> kTitles[] = {{GAME_PLAY_MODE::SONG_CHALLENGE, "challenge.title"},
                                                              {GAME_PLAY_MODE::DAILY_QUEST, "quest.title"}};

constexpr std::array kEvents{
    "Result", "FriendLeaderboard", "GlobalLeaderboard", "FriendsongLeaderboard", "GlobalsongLeaderboard", "Online",
    "RankUp", "Challenge"};

void EventCallShare(const std::string& typeScene) {
    for (int from = 0; const std::string event : kEvents) {
        if (engine::KeyToText(static_cast<TYPESCENESHARE>(from++)) == typeScene)
            AnalyticsHelper::LogNormalAnalytic(event + "_share_Click");
    }
}

// Null when it does not come. The loader of pictures would keep a copy on the disk for good.
engine::Task<std::shared_ptr<const std::string>> Download(std::string address) {
    const auto request = engine::WebRequest::Get(std::move(address));
    co_await request->Send();
    co_return request->Succeeded() ? std::make_shared<const std::string>(request->Text()) : nullptr;
}

engine::Task<engine::Ref<engine::Sprite>> PictureIn(IResultShareRequest result) {
    const engine::Ref<engine::Texture> texture =
        result.file ? co_await engine::DecodeLater(result.file, result.image) : nullptr;
    co_return texture ? ImageFactory::Adopt(result.image, *texture) : nullptr;
}

}  // namespace

ShareDataRepones::ShareDataRepones(TYPESCENESHARE from) : typeScene(engine::KeyToText(from)) {}

void ShareDataRepones::TakeRowsAround(const std::vector<RawDataUserShare>& ranking, std::size_t own) {
    constexpr std::size_t kRows = 3;
    indexMe = own == 0 ? 1 : own + 1 == ranking.size() ? 3 : 2;
    rawDataUser = {ranking.at(own)};
    rawDataUser[0].me = true;
    myRank = rawDataUser[0].rank;
    const std::size_t first = indexMe == 3 ? own - 1 : own + 1;
    // Beyond the ranking when that has no second neighbour.
    const std::size_t second = indexMe == 1 ? own + 2 : indexMe == 2 ? own - 1 : own - 2;
    for (const std::size_t neighbour : {first, second}) {
        if (neighbour >= ranking.size()) continue;
        RawDataUserShare& row = rawDataUser.emplace_back(ranking[neighbour]);
        row.name = SocialPost::ParseNameUserToShare(row.name);
        row.fbId.reset();
    }
    if (rawDataUser.size() < kRows) std::ranges::sort(rawDataUser, {}, &RawDataUserShare::rank);
    while (rawDataUser.size() < kRows) {
        rawDataUser.push_back({rawDataUser.back().rank + 1});
        indexMe = std::max(1, indexMe - 1);
    }
}

std::string SocialPost::ParseNameUserToShare(std::string_view name) {
    std::vector<std::size_t> ends;  // where each character of the name ends, in bytes
    for (std::size_t at = 1; at <= name.size(); ++at) {
        if (at == name.size() || (name[at] & 0xC0) != 0x80) ends.push_back(at);
    }
    return std::string(name.substr(0, ends.empty() ? 0 : ends[ends.size() > 5 ? 4 : 0])) + "...";
}

void SocialPost::ShareScore(const std::string& songName, int score) {
    PlayerDataModel& player = TheProfile();
    const GAME_PLAY_MODE mode = GlobalService::Instance().playmode;
    const bool isChallenge = mode != GAME_PLAY_MODE::NORMAL;
    ShareDataRepones share(isChallenge ? TYPESCENESHARE::challengeResult : TYPESCENESHARE::normalResultScore);
    share.songName = isChallenge ? engine::KeyToText(mode) : songName;
    share.rawDataUser = {{1, player.facebook_id, ShownName(), player.GetTotalCrown(), ShownLevel(), score, true}};
    ShareScreenshot(std::move(share));
}

engine::Task<> SocialPost::ShareScreenshot(ShareDataRepones dataShare) {
    if (isProcessing) co_return;
    if (!DeviceUtils::HasInternet()) co_return ShowpopUpResultShare(kNoConnection);
    isProcessing = true;
    const int share = ++share_;
    EventCallShare(dataShare.typeScene);
    SceneManager::SetLoadingVisible(true, kPatience, [this] { ShowpopUpResultShare(kFailed); });

    const auto request = engine::WebRequest::PostForm(ConfigManager::Instance().GameConfigsFrb().newShareUrl,
                                                      {{"data", FileUtilities::JsonSerialize(dataShare)}});
    co_await request->Send();
    if (share != share_) co_return;
    IResultShareRequest result;
    if (!request->Succeeded() || !engine::ReadJson(result, request->Text()).empty())
        co_return ShowpopUpResultShare(kFailed);
    for (const auto& [mode, title] : kTitles) {
        if (dataShare.songName == engine::KeyToText(mode)) result.title = LocalizationData::Get(title);
    }

    for (int tries = 0; tries < 3 && !result.texture && share == share_; ++tries) {
        if (tries > 0) co_await engine::UnscaledSeconds(3);
        result.file = co_await Download(result.image);
        result.texture = co_await PictureIn(result);
    }
    if (share != share_) co_return ImageFactory::Remove(result.image);
    if (!result.texture) co_return ShowpopUpResultShare(kNoConnection);
    SceneManager::SetLoadingVisible(false);
    if (co_await SV_Root::Instance().LoadPopupClean("ShowImageShare", result, false, 0) == PopupAnswer::Refused)
        EndProgress();
}

void SocialPost::ShowpopUpResultShare(const std::string& textKey) {
    EndProgress();
    SceneManager::SetLoadingVisible(false);
    Tell(LocalizationData::Get("325"), LocalizationData::Get(textKey));
}

void SocialPost::EndProgress() {
    isProcessing = false;
    ++share_;
}

}  // namespace game
