#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/safemode/vellotap/kit/Singleton.h"
#include "game/safemode/vellotap/popups/PopupUI.h"
#include "game/safemode/vellotap/services/AssetBundleManager.h"
#include "game/safemode/vellotap/services/ResourceAssetManager.h"

namespace game::vellotap {

// The canvas of a scene of this game: makes popups, darkens the screen, and tells when the phone is turned.
class UISupport final : public Singleton<UISupport> {
public:
    engine::Ref<engine::Entity> unsafeArea, safeArea;  // all of the canvas, and what nothing covers
    engine::Ref<engine::Image> sprOverlay;
    engine::Ref<engine::Entity> _fakeBanner, transBackup;

    static engine::Event<>& onChangeOrientation();
    static engine::Event<>& onChangeTheme();

    // A popup by the name of its class, below `parent`. Its template is always the one that the catalogue has under
    // that name, whatever path and kind say. Absent when it cannot be made; the log says why.
    template <class T>
    static engine::Task<engine::Ref<T>> CreatePopup(std::string assetPath, engine::Ref<engine::Entity> parent,
                                                    AssetType assetType = AssetType::Resource) {
        static_cast<void>(assetPath), static_cast<void>(assetType);
        return CreatePopupAddressable<T>({}, parent);
    }
    template <class T>
    static engine::Task<engine::Ref<T>> CreatePopupAddressable(std::string /*assetPath*/,
                                                               engine::Ref<engine::Entity> parent) {
        const engine::Ref<PopupWindow> popup = co_await Make(engine::TypeOf<T>(), parent);
        co_return popup ? dynamic_cast<T*>(popup.Get()) : nullptr;
    }
    // The same from a bundle, and from what came with the game.
    template <class T>
    static engine::Ref<T> CreatePopupAssetBundle(const std::string& assetPath, engine::Ref<engine::Entity> parent) {
        return Place(AssetBundleManager::CreatePrefab<T>(assetPath, std::string(engine::TypeOf<T>().name), parent));
    }
    template <class T>
    static engine::Ref<T> CreatePopupResource(const std::string& assetPath, engine::Ref<engine::Entity> parent) {
        return Place(ResourceAssetManager::CreatePrefab<T>(assetPath, std::string(engine::TypeOf<T>().name), parent));
    }
    // The usual place of popups.
    static engine::Ref<engine::Entity> PopupParent() { return instance() ? instance()->unsafeArea : nullptr; }

    static engine::Task<> ShowNoticeMessage(std::string message);
    static engine::Task<> ShowConfirmMessage(std::string message);
    void ShowOverlay(float timer) { Start(Darken(0, 1, timer)); }
    void HideOverlay(float timer) { Start(Darken(1, 0, timer)); }
    bool IsWaiting() const { return sprOverlay && sprOverlay->Owner().OwnActive(); }
    void ShowBannerFake(bool isShow) {
        if (_fakeBanner) _fakeBanner->SetActive(isShow);
    }
    static void LoadScene(const std::string& sceneName);
    DESCRIBED(UISupport, unsafeArea, safeArea, sprOverlay, _fakeBanner, transBackup, ShowOverlay, HideOverlay)

private:
    template <class T>
    static engine::Ref<T> Place(engine::Ref<T> popup) {
        if (popup) Open(*popup);
        return popup;
    }
    static void Open(PopupWindow& popup);
    void OnCreated() override;
    void OnFrame() override;
    static engine::Task<engine::Ref<PopupWindow>> Make(const engine::Type& type, engine::Ref<engine::Entity> parent);
    engine::Routine Darken(float from, float to, float timer);
};

}  // namespace game::vellotap
