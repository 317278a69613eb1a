#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

// The page that points the game at other bundles, another theme or another song list. The first counts from the next
// start on, the second from the next song on, the third for this run.
class TestAssetBundle : public engine::Component {
public:
    engine::Ref<engine::TextField> assetBundleUrl, theme, songlistUrl;
    engine::Ref<engine::Label> message;

    // Sheets are shared by links that lead to an editor; the table itself stands at another one.
    static std::string ToTableUrl(std::string sharedUrl);

    void ButtonCopyAssetBundleURL_OnClick();
    void ButtonClearAssetBundleURL_OnClick();
    void ButtonFillDefaultAssetBundleURL_OnClick();  // that of development
    void ButtonFillQCAssetBundleURL_OnClick();
    void ButtonFillProductionAssetBundleURL_OnClick();
    void ButtonApplyAssetBundleURL_OnClick();  // ends the game

    void ButtonCopyTheme_OnClick();
    void ButtonClearTheme_OnClick();
    void ButtonApplyTheme_OnClick();

    void ButtonCopySonglistURL_OnClick();
    void ButtonClearSonglistURL_OnClick();
    void ButtonFillDefaultSonglistURL_OnClick();
    void ButtonFillProductionSonglistURL_OnClick();
    void ButtonApplySonglist_OnClick();

    DESCRIBED(TestAssetBundle, assetBundleUrl, theme, songlistUrl, message, ButtonCopyAssetBundleURL_OnClick,
              ButtonClearAssetBundleURL_OnClick, ButtonFillDefaultAssetBundleURL_OnClick,
              ButtonFillQCAssetBundleURL_OnClick, ButtonFillProductionAssetBundleURL_OnClick,
              ButtonApplyAssetBundleURL_OnClick, ButtonCopyTheme_OnClick, ButtonClearTheme_OnClick,
              ButtonApplyTheme_OnClick, ButtonCopySonglistURL_OnClick, ButtonClearSonglistURL_OnClick,
              ButtonFillDefaultSonglistURL_OnClick, ButtonFillProductionSonglistURL_OnClick,
              ButtonApplySonglist_OnClick)

private:
    void OnEnabled() override;
    void SetMessage(const std::string& mess) const;
    engine::Routine LoadSonglist(std::string url);
    engine::Started loading_;
};

}  // namespace game
