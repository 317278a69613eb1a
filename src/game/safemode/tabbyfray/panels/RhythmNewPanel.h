#pragma once
#include "game/safemode/tabbyfray/beat/RhythmNote.h"
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace engine {
class Image;
class RectBox;
}  // namespace engine

namespace game::tabbyfray {

// The beat bar of the yard: a fish that swims past three bowls.
class RhythmNewPanel final : public BasePanel {
public:
    engine::Ref<engine::RectBox> startPoint, endPoint;  // between which the fish swims
    void ShowMe() override { Owner().SetActive(true); }
    void HideMe() override { Owner().SetActive(false); }
    RhythmNote* Note() const;
    void MoveNote(float part);
    void ShowMeme();  // the kittens at both ends nod
    void HideMeme(const engine::Delegate<void(engine::Image&)>& callBack);
    void PlayMeme(int index);
    DESCRIBED(RhythmNewPanel, startPoint, endPoint)

private:
    void Attach(const std::string& name);
};

}  // namespace game::tabbyfray
