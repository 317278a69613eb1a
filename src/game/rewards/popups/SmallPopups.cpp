// Popups with little behaviour of their own.
#include "engine/files/Preferences.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/player/PlayerDataService.h"
#include "game/player/device/OpenNotificationsSetting.h"
#include "game/rewards/popups/ChatPopups.h"
#include "game/rewards/popups/Dialog.h"
#include "game/session/audio/PlaySongPreviewManager.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/popups/MessageBoxPopup.h"
#include "game/ui/popups/MessagePopup.h"
#include "platform/browser/Browser.h"

namespace game {

// The message box with a close button. The back key counts as its "no", unless the asker has another use for it.
class MessageBoxPopupNew : public MessageBoxPopup {
public:
    engine::Ref<engine::Entity> exitObj;

    void OnSet(const engine::Any& given) override {
        MessageBoxPopup::OnSet(given);
        asked_ = given.Or(MessageBoxDataModel());
        exitObj->SetActive(!asked_.keyBack);
    }
    void OnKeyBack() override {
        const SSSceneManager* stack = SSSceneManager::Instance();
        if (isClosing || (stack && stack->M_IsBusy()) || SceneManager::GetIsLoadingShield()) return;
        MessageBoxPopup::OnKeyBack();
        if (!asked_.keyBack && asked_.OnNoButtonComplete) asked_.OnNoButtonComplete();
    }
    DESCRIBED(MessageBoxPopupNew, exitObj, OnKeyBack)

private:
    MessageBoxDataModel asked_;
};

// A message with a button that leads to the phone's settings for notifications.
class NotificationsSettingPopup : public MessagePopup {
public:
    void OnKeyBack() override { OnClose(); }
    void OnGoToSettingClicked() const { OpenNotificationsSetting::GoToNotificationsSetting(); }
    DESCRIBED(NotificationsSettingPopup, OnGoToSettingClicked)
};

// Asks the player to accept the terms of the chat.
class AcceptTermsChatPopUp : public Dialog {
public:
    engine::Ref<engine::Label> title, content;
    engine::Ref<engine::Entity> closeBtn;
    engine::Ref<engine::Toggle> toggle;
    engine::Ref<engine::CanvasGroup> btnAccept;

    void OnSet(const engine::Any& given) override {
        if (!given.Is<AcceptTermsChatPopupData>()) LogV2::LogWarning("Data is null!");
        terms_ = given.Or(AcceptTermsChatPopupData());
        title->SetText(terms_.title);
        content->SetText(terms_.content);
        closeBtn->SetActive(terms_.showClose);
        toggle->SetSilently(false);
        CheckButtonConfirmStatus();
    }
    void CheckButtonConfirmStatus() const { btnAccept->alpha = toggle->IsOn() ? 1 : 0.4f; }
    void OnConfirmClicked() {
        if (toggle->IsOn()) {
            if (const auto confirm = std::exchange(terms_.OnConfirm, nullptr)) confirm();
            OnClose();
        } else if (!attention_.Active()) {
            attention_ = engine::PunchScale(toggle->Owner(), engine::Vec3(0.3f), 0.5);
        }
    }
    void TermsAndConditions() const { platform::OpenUrl(Singleton::GameInfo().TermOfServiceUrl); }
    DESCRIBED(AcceptTermsChatPopUp, title, content, closeBtn, toggle, btnAccept, CheckButtonConfirmStatus,
              OnConfirmClicked, TermsAndConditions)

private:
    AcceptTermsChatPopupData terms_;
    engine::Tween attention_;
};

// Tells how long the player may not chat.
class WarningChatFeaturePopup : public Dialog {
public:
    engine::Ref<engine::Label> lblMidTime;

    void OnSet(const engine::Any& seconds) override {
        lblMidTime->SetText(TimeLeftLabel::Format(engine::TimeSpan::FromSeconds(seconds.Or(0)), TimeLeftForm::Clock));
    }
    DESCRIBED(WarningChatFeaturePopup, lblMidTime)
};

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
