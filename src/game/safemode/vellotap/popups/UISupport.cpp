/*
 * Records the scene's canvas in AppData, makes popups from addressable templates, darkens the
 * screen and changes scenes. A popup request goes through Make, which loads the template by the
 * name of the type, copies it under the parent and hands the copy to Open. Callers must be ready
 * for an empty result, as the load can fail or the parent can go while it runs. OnFrame compares
 * the device's orientation with the one in AppData and raises onChangeOrientation when they
 * differ.
 */
#include "game/safemode/vellotap/popups/UISupport.h"

#include <fmt/format.h>

#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "game/safemode/vellotap/popups/AppData.h"
#include "game/safemode/vellotap/popups/ConfirmPopup.h"
#include "game/safemode/vellotap/popups/NoticePopup.h"
#include "game/safemode/vellotap/services/AddressableManager.h"
#include "platform/addressables/Addressables.h"

namespace game::vellotap {

engine::Event<>& UISupport::onChangeOrientation() {
    // Kept per run, so listeners of one run don't carry over into the next.
    static engine::PerRun<engine::Event<>> raised;
    return *raised;
}
engine::Event<>& UISupport::onChangeTheme() {
    static engine::PerRun<engine::Event<>> raised;
    return *raised;
}

void UISupport::OnCreated() {
    Singleton::OnCreated();
    if (sprOverlay) sprOverlay->Owner().SetActive(false);
    AppData& app = AppData::Instance();
    app.lastOrientation = engine::TheDevice().orientation;
    app.canvas = Owner().Get<engine::Canvas>();
    app.canvasRect = engine::RectBox::Of(Owner());
    // Without a rect the sizes and ratios keep the values they had, and the division by the width
    // is never reached.
    if (!app.canvasRect) return;
    app.ScreenWidth = app.canvasRect->Width();
    app.ScreenHeight = app.canvasRect->Height();
    // A canvas 1440 wide gives about 1.33; one of 1080 by 1920 gives 1 and a ScreenRatio of about
    // 1.78.
    app.WidthRatio = app.ScreenWidth / 1080;
    app.ScreenRatio = app.ScreenHeight / app.ScreenWidth;
}

void UISupport::OnFrame() {
    AppData& app = AppData::Instance();
    const engine::Orientation now = engine::TheDevice().orientation;
    // Stores the new orientation before raising the event, so each change is told once.
    if (std::exchange(app.lastOrientation, now) != now) onChangeOrientation()();
}

// ---------------------------------------------------------------- popups
engine::Task<engine::Ref<PopupWindow>> UISupport::Make(const engine::Type& type, engine::Ref<engine::Entity> parent) {
    constexpr std::string_view kFailed = "<b><color=#DB3333>FAILED</color></b>";
    // The type's name serves as the key of the asset, so the template must be stored under exactly
    // that name.
    const std::string name(type.name);
    engine::Ref<PopupWindow> popup;
    const platform::LoadHandle load = platform::TheAddressables().LoadAssetAsync<engine::Template>(name);
    co_await load.Completion();
    if (!parent || !parent->Active()) {  // the screen was left while the popup loaded
        // This early way out has to release the handle itself, since it skips the release at the
        // end.
        load.Release();
        co_return popup;
    }
    try {
        const auto source = load.Result<engine::Template>();
        if (!load.Succeeded()) {
            engine::LogError(fmt::format("{} to load prefab: {}. Status: Failed", kFailed, name));
            engine::LogError("Error: " + load.Error());
        } else if (source) {
            engine::Entity& object = engine::Copy(*source, parent.Get());
            popup = object.Get<PopupWindow>();
            // The type must match exactly; a class derived from the one asked for is refused too.
            if (!popup || &popup->GetType() != &type) {
                engine::LogError(fmt::format("{} to get component {} from loaded prefab: {}", kFailed, name, name));
                engine::Destroy(object);
            } else {
                Open(*popup);
            }
        }
    } catch (const std::exception& error) {
        engine::LogError(fmt::format("{} to create popup {}. Exception: {}", kFailed, name, error.what()));
    }
    // Reached after success, a logged failure or a caught exception alike, so the handle is let go
    // in each case.
    load.Release();
    co_return popup;
}

void UISupport::Open(PopupWindow& popup) {
    // Place and scale are reset before Init, because Init may call Show at once and start an
    // animation from them.
    popup.Owner().SetLocalPosition({0, 0, 0});
    popup.Owner().SetLocalScale({1, 1, 1});
    popup.Init();
}

engine::Task<> UISupport::ShowNoticeMessage(std::string message) {
    const auto popup = co_await CreatePopup<NoticePopup>("Popups", PopupParent());
    // The popup is empty when Make gave up, and then the message is dropped.
    if (popup) popup->ShowMessage(message);
}
engine::Task<> UISupport::ShowConfirmMessage(std::string message) {
    const auto popup = co_await CreatePopup<ConfirmPopup>("Popups", PopupParent());
    if (popup) popup->ShowMessage(message);
}

// ---------------------------------------------------------------- the screen
engine::Routine UISupport::Darken(float from, float to, float timer) {
    // The colour is set before the overlay is switched on, so it doesn't appear with its former
    // darkness.
    sprOverlay->color = {0, 0, 0, from};
    sprOverlay->Owner().SetActive(true);
    // A timer of zero or less skips the loop and goes straight to the end value. From 0 to 0.8,
    // half the time gives an alpha of 0.4.
    for (float part = 0; timer > 0 && part < 1;) {
        part = std::min(part + engine::TheClock().delta / timer, 1.0f);
        sprOverlay->color.a = from + (to - from) * part;
        co_await engine::NextFrame();
    }
    sprOverlay->color.a = to;
    // A fully clear overlay is switched off, while one that ends dark stays on.
    if (to == 0) sprOverlay->Owner().SetActive(false);
}

void UISupport::LoadScene(const std::string& sceneName) {
    // Disposing comes first, before the next scene is asked for.
    AddressableManager::Dispose();
    engine::TheScenes().LoadLater(sceneName);
}

}  // namespace game::vellotap
