/*
 * Declares a component that displays fragment progress from values its caller passes in. It keeps
 * no count of its own; the manager is held only to load a picture by artist id. A caller that
 * already has the sprite can do without the manager.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

class IArtistCollectionManager;

// How many fragments of an artist there are: picture, numbers and bar. Every part may be missing.
class ArtistFragmentUI : public engine::Component {
public:
    engine::Ref<engine::Image> _artistImage;
    engine::Ref<engine::Label> _numberText, _progressText;
    engine::Ref<engine::ProgressBar> _progressBar;
    engine::Ref<engine::Entity> _completeMark;

    // Must come before the SetFragmentImage that takes an id. The pointer is not owned, so the
    // manager has to outlive any load.
    void SetManager(IArtistCollectionManager* manager) { _manager = manager; }
    // Returns while the picture is still loading; the routine then passes it to the sprite
    // overload.
    void SetFragmentImage(std::string artistId) { StartStep(LoadFragmentImage(std::move(artistId))); }
    void SetFragmentImage(engine::Ref<engine::Sprite> sprite) const;
    void UpdateProgressSlider(float value, float maxValue) const;
    void UpdateProgressBar(float value) const;
    void UpdateNumberText(int value) const;
    DESCRIBED(ArtistFragmentUI, _artistImage, _numberText, _progressText, _progressBar, _completeMark)

private:
    engine::Routine LoadFragmentImage(std::string artistId);
    IArtistCollectionManager* _manager = nullptr;
};

}  // namespace game
