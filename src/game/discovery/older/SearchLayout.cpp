#include "game/discovery/older/SearchLayout.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Image.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/older/LayoutDiscovery.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/list/CellData.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

using namespace engine;

void SearchLayout::OnCreated() {
    TextField->changed += {this, &SearchLayout::UpdateSearchData};
    const auto& request = Singleton::FeatureConfig().SongRequest;
    if (request.IsEnabled() && request.Config().AlternateIcon) BtnRequestIcon->sprite = request.Config().AlternateIcon;
}

void SearchLayout::OnDisabled() {
    if (!ConfigManager::IsInstanceValid()) return;
    SongSearch::LogSongSearch(SongSearch::Finish::close_search_bar_or_navigate_away);
    search_.Forget();
}

void SearchLayout::DoSearch(const std::string& txt) {
    TextField->SetTextSilently(txt);
    ScenePopupTracking::StoreCurrentPopup("search");
    DiscoveryCategory{.name = "search"}.Enter();
    layoutDiscovery->SetSearchShown(true);
    UpdateSearchData(txt);
}

void SearchLayout::OnBtnClickTextfield() {
    DoSearch(std::string(TextField->Text()));
    TextField->Focus();
}

void SearchLayout::UpdateSearchData(const std::string& txt) {
    const bool isBlank = Trim(txt).empty();
    BtnClear->SetActive(!isBlank);
    BlankLayoutPreSearch->SetActive(isBlank);
    LayoutSearchSong->SetActive(!isBlank);
    const SongList songs = isBlank ? SongList() : search_.Search(txt, SongSearch::Panel::Older).songs;
    noResults->SetActive(!isBlank && songs.empty());
    if (songs.empty()) scrollerController->Clear();
    else scrollerController->SetData(SongRowsOf(songs), false);
}

void SearchLayout::OnBtnClickClearTxt() {
    search_.End(SongSearch::Finish::clear_search_bar);
    TextField->SetText("");
    TextField->Focus();
}

void SearchLayout::OnBtnClickCancel() {
    ScenePopupTracking::RemoveCurrentPopup("search");
    search_.End(SongSearch::Finish::close_search_bar_or_navigate_away);
    TextField->SetTextSilently("");
    TextField->Unfocus();
    layoutDiscovery->SetSearchShown(false);
    MessageBus::Announce({MessageBusType::CancelSearch, {}});
}

void SearchLayout::OnRequestBtnClicked() { SceneManager::OpenPopup(Scenes::RequestSongPopup); }

void SearchLayout::ResetState() {
    SongListSearchCache::Instance().ResetState();
    search_.Forget();
    TextField->SetTextSilently("");
}

}  // namespace game
