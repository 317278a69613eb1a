/*
 * Shows the configured pictures in turn as an overlay on a shared material. The first frame of a
 * controller replaces the running loop with its own, which loads the pictures if none are kept,
 * applies one, signals the song cards and waits for the interval. Since the slideshow state lies
 * outside the component, a new home screen takes up where the last one left off.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/material/Material.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

// Outlives the home screens: each shows the next picture at once.
struct Slideshow {
    std::vector<engine::Ref<engine::Sprite>> sprites;
    std::size_t index = 0;
    float interval = 0;
    // Counts only controllers that passed the checks in OnFirstFrame; the overlay is cleared when
    // it returns to 0.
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
    // Stops the changing only: the picture on the material stays.
    static void StopBackgroundChangeLoop() { slideshow->loop.End(); }
    DESCRIBED(DynamicHomeBackgroundController, _originMaterial)

private:
    void OnFirstFrame() override {
        if (!_originMaterial || !Singleton::FeatureConfig().DynamicBackgroundConfig.IsEnabled()) return;
        _isRegisteredController = true;
        ++slideshow->controllers;
        // The loop of an earlier controller has to end first, or both would step through the same
        // index.
        StopBackgroundChangeLoop();
        slideshow->loop = StartStep(Run());
    }

    void OnDestroyed() override {
        if (_isRegisteredController && --slideshow->controllers == 0) Apply(nullptr);
    }

    engine::Routine Run() {
        // With pictures at hand the index moves on first, so that with 3 of them a screen that
        // follows index 2 opens with 3 % 3 = 0, the first.
        if (slideshow->sprites.empty()) co_await LoadPictures();
        else ++slideshow->index;
        for (; !slideshow->sprites.empty(); ++slideshow->index) {
            // The sprite cache may have been emptied meanwhile.
            if (std::ranges::any_of(slideshow->sprites, std::logical_not())) co_await LoadPictures();
            if (slideshow->sprites.empty()) co_return;
            Apply(slideshow->sprites[slideshow->index % slideshow->sprites.size()]);
            if (_signalBus) _signalBus->Fire(SongCardBackgroundSignal{});
            // An interval of zero or less means one picture for each screen.
            if (slideshow->interval <= 0) co_return;
            co_await engine::Seconds(slideshow->interval);
        }
    }

    static engine::Routine LoadPictures() {
        const DynamicHomeBackgroundConfig& config = Singleton::FeatureConfig().DynamicBackgroundConfig.Config();
        slideshow->interval = config.ChangeInterval;
        std::vector<engine::Task<engine::Ref<engine::Sprite>>> loads;
        for (const std::string& url : config.BackgroundImageUrls) {
            // Other entries are skipped; if none remain, the list stays empty and Run ends without
            // touching the material.
            if (IsWebAddress(url)) loads.push_back(ImageFactory::Load(url));
        }
        slideshow->sprites = co_await engine::WhenAll(loads);
        std::erase_if(slideshow->sprites, std::logical_not());
    }

    // An empty sprite removes the overlay: the texture is unset and the flag goes to 0.
    void Apply(const engine::Ref<engine::Sprite>& sprite) {
        CurrentSprite = sprite;
        if (!_originMaterial) return;
        _originMaterial->Set("_OverlayTex", sprite ? sprite->GetTexture() : nullptr);
        _originMaterial->Set("_HasOverlay", sprite ? 1.f : 0.f);
    }

    SignalBus* _signalBus = nullptr;
    bool _isRegisteredController = false;
};

}  // namespace game
