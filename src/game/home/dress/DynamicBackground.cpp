/*
 * Runs the changing overlay of the home screen and lets song cards follow it. The controller loads
 * the configured pictures, sets one after another on the shared material and fires
 * SongCardBackgroundSignal after each change, upon which subscribed cards redraw. A card whose
 * song has a picture of its own turns the overlay off for its image instead. Pictures, position,
 * loop and the count of controllers are shared state, so the show carries on from one home screen
 * to the next.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/material/Material.h"
#include "engine/ui/Image.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

namespace {

// Outlives the home screens: each shows the next picture at once.
struct Slideshow {
    std::vector<engine::Ref<engine::Sprite>> sprites;
    // Keeps growing and is reduced only on use: with 3 pictures, 4 gives 4 % 3 = 1, the second
    // one.
    std::size_t index = 0;
    float interval = 0;
    int controllers = 0;
    engine::Started loop;
};
engine::PerRun<Slideshow> slideshow;

}  // namespace

// Cycles the configured pictures through the overlay of a shared material (shaders/HomeOverlay), and so through all
// that is drawn with it.
class DynamicHomeBackgroundController : public engine::Component, public Injected<DynamicHomeBackgroundController> {
public:
    engine::Ref<engine::Material> _originMaterial;
    engine::Ref<engine::Sprite> CurrentSprite;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    static void StopBackgroundChangeLoop() { slideshow->loop.End(); }
    DESCRIBED(DynamicHomeBackgroundController, _originMaterial)

private:
    void OnFirstFrame() override {
        if (!_originMaterial || !Singleton::FeatureConfig().DynamicBackgroundConfig.IsEnabled()) return;
        _isRegisteredController = true;
        ++slideshow->controllers;
        // Only one loop may run, since two would both advance the shared index.
        StopBackgroundChangeLoop();
        slideshow->loop = StartStep(Run());
    }

    void OnDestroyed() override {
        // The material is shared, so only the last registered controller clears it; otherwise an
        // old screen would wipe the picture of a newer one.
        if (_isRegisteredController && --slideshow->controllers == 0) Apply(nullptr);
    }

    engine::Routine Run() {
        // Pictures left by an earlier home screen are used without loading, beginning with the one
        // after the last shown.
        if (slideshow->sprites.empty()) co_await LoadPictures();
        else ++slideshow->index;
        for (; !slideshow->sprites.empty(); ++slideshow->index) {
            // The sprite cache may have been emptied meanwhile.
            if (std::ranges::any_of(slideshow->sprites, std::logical_not())) co_await LoadPictures();
            // If every picture failed to reload, there is no size to take the remainder by.
            if (slideshow->sprites.empty()) co_return;
            // The material must hold the new picture before the signal makes the cards redraw.
            Apply(slideshow->sprites[slideshow->index % slideshow->sprites.size()]);
            if (_signalBus) _signalBus->Fire(SongCardBackgroundSignal{});
            // Without a positive interval the picture stays for this screen, and the next screen
            // moves on by one.
            if (slideshow->interval <= 0) co_return;
            co_await engine::Seconds(slideshow->interval);
        }
    }

    static engine::Routine LoadPictures() {
        const DynamicHomeBackgroundConfig& config = Singleton::FeatureConfig().DynamicBackgroundConfig.Config();
        slideshow->interval = config.ChangeInterval;
        std::vector<engine::Task<engine::Ref<engine::Sprite>>> loads;
        for (const std::string& url : config.BackgroundImageUrls) {
            if (IsWebAddress(url)) loads.push_back(ImageFactory::Load(url));
        }
        // Waits for all pictures together, then drops the failed ones, so the list may end up
        // shorter than the configured one or empty.
        slideshow->sprites = co_await engine::WhenAll(loads);
        std::erase_if(slideshow->sprites, std::logical_not());
    }

    void Apply(const engine::Ref<engine::Sprite>& sprite) {
        CurrentSprite = sprite;
        if (!_originMaterial) return;
        _originMaterial->Set("_OverlayTex", sprite ? sprite->GetTexture() : nullptr);
        _originMaterial->Set("_HasOverlay", sprite ? 1.f : 0.f);
    }

    SignalBus* _signalBus = nullptr;
    bool _isRegisteredController = false;
};

// Has a song card's background drawn anew when the overlay changes.
class SongCardDynamicBackground : public engine::Component, public Injected<SongCardDynamicBackground> {
public:
    engine::Ref<engine::Image> _background;

    void Construct(SignalBus& signalBus) {
        signals_.Add(signalBus.Subscribe<SongCardBackgroundSignal>({*this, [this](const SongCardBackgroundSignal&) {
                                                                        // The image ends up enabled, even if it was disabled
                                                                        // before.
                                                                        _background->SetEnabled(false);
                                                                        _background->SetEnabled(true);
                                                                    }}));
    }
    DESCRIBED(SongCardDynamicBackground, _background)

private:
    void OnDestroyed() override { signals_.Dispose(); }
    SubscriptionBag signals_;
};

// Shows a song's own picture on its card in place of the overlay.
class SongCardCustomBackground : public engine::Component {
public:
    engine::Ref<SongCardUGUI> _songCard;  // none: the nearest above
    engine::Ref<engine::Image> _image;
    DESCRIBED(SongCardCustomBackground, _songCard, _image)

private:
    void OnCreated() override {
        if (!_songCard) _songCard = Owner().GetAbove<SongCardUGUI>();
        // Nothing is hooked up unless both exist, which is why Load and Show use them unchecked.
        if (!_songCard || !_image) return;
        // Taken before any song's picture can replace it, as Show falls back to it.
        usual_ = _image->sprite;
        _songCard->OnSetupCellViewComplete += {*this, [this] {
                                                   // A card can be set up again for another song;
                                                   // ending the former load keeps its late picture off
                                                   // the new song.
                                                   loading_.End();
                                                   loading_ = StartStep(Load());
                                               }};
    }

    engine::Routine Load() {
        // The usual picture stands in while the song's own loads, and remains if that load yields
        // nothing.
        Show(nullptr);
        const SongPtr song = _songCard->ConfigSongModel();
        if (song && IsWebAddress(song->backgroundUrl)) Show(co_await ImageFactory::Load(song->backgroundUrl));
    }

    void Show(const engine::Ref<engine::Sprite>& own) const {
        _image->sprite = own ? own : usual_;
        _image->values.Set("_UseOverlay", own ? 0.f : 1.f);
        _image->values.Set("_UseCustomAlpha", own ? 0.f : 1.f);
    }

    engine::Ref<engine::Sprite> usual_;
    engine::Started loading_;
};

}  // namespace game
