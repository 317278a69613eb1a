#include "game/discovery/UGUI_Discovery.h"

#include "game/analytics/ScenePopupTracking.h"
#include "game/discovery/BannerLinks.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/UGUI_DiscoveryTab.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/discovery/rows/SongVideoScrollview.h"
#include "game/discovery/search/SongSearch.h"
#include "game/discovery/search/UGUI_Search.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/player/PlayerDataService.h"

namespace game {

using namespace engine;

void UGUI_Discovery::OnCreated() {
    _discoverySearch->OnClickTextFieldEvent += {*this, [this] { ShowLayoutSearch(false); }};
}

void UGUI_Discovery::OnEnabled() {
    messages_.Add(MessageBusType::CancelSearch, {*this, [this](const Message&) { ShowLayoutDiscovery(false); }});
    messages_.Add(MessageBusType::OnDiscoverySearch,
                  {*this, [this](const Message&) { _discoverySearch->OnBtnClickTextField(); }});
    messages_.Add(MessageBusType::ClearStateDiscovery, {*this, [this](const Message&) { Start(Begin()); }});
    FollowBanners(messages_, *this);
    Start(Begin());
}

// Its parts come to life after it does.
Routine UGUI_Discovery::Begin() {
    co_await NextFrame();
    PlayerDataService::Instance().DiscoverySection.clear();
    _discoverySearch->ResetState();
    ShowLayoutDiscovery(false);
    _discoveryTab->ResetTab();
}

bool UGUI_Discovery::Navigate(const std::vector<std::string>& paths, bool) {
    if (paths.size() < 2 || !Active()) return true;
    Start([this, kind = paths[0], id = paths[1]]() -> Routine {
        for (int frame = 0; frame < 2; ++frame) co_await NextFrame();  // it returns to its start first
        if (kind == "ALBUM") _discoveryTab->OpenAlbum(id);
        if (kind == "GENRE") _discoveryTab->OpenGenre(id);
        if (kind == "ARTIST") _discoveryTab->OpenArtist(id);
        if (kind == "SONG_DIFFICULTY") _discoveryTab->OpenDifficulty(id);
    });
    return true;
}

void UGUI_Discovery::OnDisabled() {
    messages_.Clear();
    ScenePopupTracking::RemoveCurrentPopup("search");  // and the see-all lists with it
    PlayerDataService* player = PlayerDataService::GetInstance(false);
    if (!isShowSearch_ || !player || !_discoverySearch) return;
    SongSearch::LogSongSearch(SongSearch::Finish::close_search_bar_or_navigate_away);
    player->SearchText = _discoverySearch->TextField->Text();
    player->PosSearch = Vec2(0);
    player->DiscoverySection = "search";
}

void UGUI_Discovery::ShowLayoutDiscovery(bool skipAnim) {
    isShowSearch_ = false;
    _discoveryTab->EnterTab();
    for (SongVideoScrollview* videos : _discoveryTab->Owner().GetAllBelow<SongVideoScrollview>(Inactive::Include))
        videos->BeginAnew();
    UGUI_Util::HideAnim(*_discoverySearch->searchGroup, true);
    UGUI_Util::ShowAnim(*_discoveryTab->tabGroup, skipAnim);
}

void UGUI_Discovery::ShowLayoutSearch(bool skipAnim) {
    isShowSearch_ = true;
    CurrentDiscoveryModel() = DiscoveryCategory{.id = static_cast<int>(E_DISCOVERY::SEARCH)};
    UGUI_Util::HideAnim(*_discoveryTab->tabGroup, true);
    UGUI_Util::ShowAnim(*_discoverySearch->searchGroup, skipAnim);
}

void UGUI_Discovery::PressedBackKey() {
    if (isShowSearch_) _discoverySearch->GoBack();
    else if (!_discoveryTab->GoBack()) MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
}

}  // namespace game
