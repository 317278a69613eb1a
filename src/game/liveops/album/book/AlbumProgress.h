#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class CollectionButtonView;
class IArtistCollectionManager;
class SignalBus;

// How many stickers of the album are complete.
struct AlbumProgress {
    int complete = 0, all = 0;
    static AlbumProgress Of(const IArtistCollectionManager& manager);
};

// The same as a counter.
class CollectionArtistBoard : public engine::Component, public Injected<CollectionArtistBoard> {
public:
    engine::Ref<engine::Label> _progressText;
    engine::Ref<engine::Image> _progressImage;

    void Construct(IArtistCollectionManager* manager) { _artistCollectionDataManager = manager; }
    void OnNewArtistComplete() const;
    DESCRIBED(CollectionArtistBoard, _progressText, _progressImage, OnNewArtistComplete)

private:
    void OnEnabled() override { OnNewArtistComplete(); }
    IArtistCollectionManager* _artistCollectionDataManager = nullptr;
};

// The complete stickers of one volume, below its button.
class CollectionBookProgressBar : public engine::Component {
public:
    engine::Ref<CollectionButtonView> _buttonView;
    engine::Ref<engine::Label> _progressText;
    engine::Ref<engine::ProgressBar> _slider;
    DESCRIBED(CollectionBookProgressBar, _buttonView, _progressText, _slider)

private:
    void OnEnabled() override { Start(Show()); }
    engine::Routine Show();
};

}  // namespace game
