#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class IArtistCollectionManager;

// Shows how many stickers of the album are complete, as a counter.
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

}  // namespace game
