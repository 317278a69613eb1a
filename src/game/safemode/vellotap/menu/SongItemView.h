#pragma once
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/signals/Listener.h"

namespace game::vellotap {

enum class StatePreview : std::uint8_t { Play, Playing, Loading };
DESCRIBED_ENUM(StatePreview, Play, Playing, Loading)

// The card of a song.
class SongItemView final : public Listener {
public:
    engine::Ref<engine::Label> _titleText, _artistText, _difficultText;
    engine::Ref<engine::Button> _playButton, _btnPlayWithAds, _btnPreview;
    engine::Ref<engine::Image> _coverImage, _difficultImage, _light;
    std::map<std::string, engine::Ref<engine::Sprite>> _dictDifficultSprites;  // by difficulty, in lower case
    std::map<std::string, engine::Color> _dictDifficultColors;
    std::map<std::string, engine::Color> _dictLights;  // lights around the covers, by song id
    std::map<StatePreview, engine::Ref<engine::Entity>> _dictStatePreview;
    engine::Ref<engine::Animator> _animatorPreview;
    engine::Ref<engine::Particles> _partTapBtn, _partPreview;
    engine::Ref<engine::Sprite> _sprCoverDefault;

    void SetTitle(const std::string& title);
    void SetArtist(const std::string& artist);
    void SetDifficultImage(const std::string& difficult);
    void SetLight(const std::string& song);
    void SetCoverImage(std::string url);
    void SetSongUnlock(bool isAds);
    using OnClick = engine::Delegate<void()>;
    void SetPlayButtonListener(const OnClick& onClick) { SetOnlyListener(_playButton, onClick); }
    void SetPlayWithAdsButtonListener(const OnClick& onClick) { SetOnlyListener(_btnPlayWithAds, onClick); }
    void SetPreviewButtonListener(const OnClick& onClick) { SetOnlyListener(_btnPreview, onClick); }
    void SetPreviewImage(StatePreview state);
    void PlayTapEffect();
    void PlayPreviewEffect(bool isPreview);
    static std::string CapitalizeFirstLetter(const std::string& input);  // changes the first letter alone
    DESCRIBED(SongItemView, _titleText, _artistText, _difficultText, _playButton, _btnPlayWithAds, _btnPreview,
              _coverImage, _difficultImage, _light, _dictDifficultSprites, _dictDifficultColors, _dictLights,
              _dictStatePreview, _animatorPreview, _partTapBtn, _partPreview, _sprCoverDefault)

private:
    void OnEnabled() override;
    void HandleReload();
    static void SetOnlyListener(const engine::Ref<engine::Button>& button, const OnClick& onClick);
    engine::Task<> FetchCover(std::string url);
    std::string _urlCover;
};

}  // namespace game::vellotap
