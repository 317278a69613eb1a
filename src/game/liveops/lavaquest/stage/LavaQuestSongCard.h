#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class LavaQuestService;
class MoveTextBox;
class SongCover;
class SongTagScript;
class VisualState;

// The song of the next leap. While a result waits to be seen, it cannot be played.
class LavaQuestSongCard : public engine::Component, public Injected<LavaQuestSongCard> {
public:
    engine::Ref<SongCover> _coverImage;
    engine::Ref<MoveTextBox> _songNameText, _artistNameText;
    engine::Ref<engine::Label> _stageText;
    engine::Ref<engine::Button> _playButton, _previewButton;
    engine::Ref<SongTagScript> _songTagScript;
    engine::Ref<engine::Entity> _waiting;     // until there is a song
    engine::Ref<VisualState> _visualState;    // stopped, previewing
    engine::Ref<VisualState> _completeState;  // to be played, won
    bool IsBlockButtonPlay = false;

    void Construct(LavaQuestService& lavaQuestService) { _lavaQuestService = &lavaQuestService; }
    void Initialize(int currentMilestone);
    void Show(int currentMilestone);  // as one to be played
    void SetupAnimComplete(bool isComplete) const;
    void OnPlayButtonClicked();
    void OnPreviewButtonClicked();
    DESCRIBED(LavaQuestSongCard, _coverImage, _songNameText, _artistNameText, _stageText, _playButton, _previewButton,
              _songTagScript, _visualState, _completeState, _waiting)

private:
    void OnCreated() override;
    void OnFrame() override;
    engine::Routine InitializeWhenLoaded(int currentMilestone);

    LavaQuestService* _lavaQuestService = nullptr;
    SongPtr _configSongModel;
    engine::Started loading_;
    bool _isPreviewing = false;
};

}  // namespace game
