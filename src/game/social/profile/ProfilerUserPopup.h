#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/SVView.h"

namespace game {

class SettingSceneMerge;

// The profile card and the settings as one view. With true for data it opens on the settings.
class ProfilerUserPopup : public SVView {
public:
    engine::Ref<engine::Entity> ProfileCanvas;
    engine::Ref<SettingSceneMerge> settingScene;
    // Invites to the fan page; hidden once the player has opened that often enough.
    engine::Ref<engine::Entity> fanpageObj;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override;
    void ResetUI() const;
    void ShowSetting() const;
    void OnBtnSettingClicked() const;
    void OnProfileSettingClose() const;
    void OnBtnCloseClicked();
    void OnBtnLikeFanPage() const;
    void OnMusicSyncClicked() const;

    DESCRIBED(ProfilerUserPopup, ProfileCanvas, settingScene, fanpageObj, OnKeyBack, OnBtnSettingClicked,
              OnProfileSettingClose, OnBtnCloseClicked, OnBtnLikeFanPage, OnMusicSyncClicked)

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateFanpageBadge() const;
    MessageSubscriptions messages_;
    bool showSetting = false;
};

}  // namespace game
