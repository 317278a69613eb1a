#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/app/GameConst.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SVView.h"

namespace game {

// Covers the menu while the songs are loaded anew for the normal mode, and closes by itself.
class SwitchModePopup : public SVView {
public:
    engine::Ref<engine::Label> loadingTxt;

    void OnSet(const engine::Any&) override {
        loadingTxt->SetText(
            LocalizationData::Get(engine::ThePreferences().Int(GameConst::PREF_KID_MODE) == 1 ? "1313" : "1314"));
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        Start(Switch());
    }
    DESCRIBED(SwitchModePopup, loadingTxt)

private:
    static constexpr double kPatience = 15;  // seconds for the sheets and the content service; it has no way out

    static void OnSheetsRead() {
        const auto filterOnline = [] {
            ZrmHelper::Instance().FilterMainSongList();
            ZrmHelper::Instance().FilterOfflineCache();
        };
        ZrmHelper::Instance().RefreshZrm(filterOnline, [] { ZrmHelper::Instance().FilterWhenOffline(); });
        PlayerDataService::Instance().BuildCacheCategoryPosition();
        PlayerDataService::Instance().ArrangeSongBasedOnData();
    }
    engine::Routine Switch() {
        LazyConfigLoader& sheets = LazyConfigLoader::Instance();
        sheets.NextLazyParseConfig.Clear();
        sheets.NextLazyParseConfig += &OnSheetsRead;
        MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
        sheets.SwitchToNormalMode();
        co_await engine::Seconds(0.25);
        sheets.StartLazyLoading();
        const double end = engine::TheClock().Real() + kPatience;
        co_await engine::Until([&] { return !sheets.IsUsingLazyConfigLoader || engine::TheClock().Real() > end; });
        PlaySongPreviewManager::Instance().StopPreview();
        co_await engine::Until([&] { return ZrmHelper::Instance().FilterFinished || engine::TheClock().Real() > end; });
        MessageBus::Announce({MessageBusType::SwitchGameMode, {}});
        co_await engine::Seconds(0.15);
        PlaySongPreviewManager::Instance().PlayFirstSongAsPreview();
        co_await engine::Seconds(0.2);
        MessageBus::Announce({MessageBusType::ClearStateDiscovery, {}});
        OnClose();
    }
};

}  // namespace game
