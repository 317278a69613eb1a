#include "engine/scene/Component.h"
#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/songlists/stars/StarGroupUI.h"

namespace game {

using namespace engine;

// The sounds of stars and crowns as they appear; the last of them gets a bass note.
class StarGroupUIAnimationSFX : public Component {
public:
    struct StarGroupSFXData {
        Ref<engine::Clip> Clip;
        float Volume = 1, Pitch = 1;
        DESCRIBED(StarGroupSFXData, Clip, Volume, Pitch)
    };
    Ref<StarGroupUI> _starGroupUI;
    std::map<int, StarGroupSFXData> _sfxDataMap;  // the stars, then the crowns
    std::map<std::string, StarGroupSFXData> _otherSFXDict;

    void PlayStarAppearSound(int index) {
        const int icons = _starGroupUI->MaxStarCount();
        if (index + 1 == icons && _starGroupUI->CurrentCrown != icons) Play(_otherSFXDict, "bass_long");
        Play(_sfxDataMap, index);
    }
    void PlayCrownAppearSound(int index) {
        const int icons = _starGroupUI->MaxStarCount();
        if (index + 1 == icons) {
            Play(_otherSFXDict, "bass_long");
            Play(_otherSFXDict, "fire_hit");
        }
        Play(_sfxDataMap, index + icons);
    }
    DESCRIBED(StarGroupUIAnimationSFX, _starGroupUI, _sfxDataMap, _otherSFXDict)

protected:
    void OnCreated() override {
        if (!_starGroupUI) return;
        _starGroupUI->OnStarAppear += {this, &StarGroupUIAnimationSFX::PlayStarAppearSound};
        _starGroupUI->OnCrownAppear += {this, &StarGroupUIAnimationSFX::PlayCrownAppearSound};
    }

private:
    template <class Key>
    static void Play(const std::map<Key, StarGroupSFXData>& sounds, const std::type_identity_t<Key>& key) {
        const auto found = sounds.find(key);
        if (found == sounds.end()) return;
        AudioEffectManager::Instance().PlaySoundOneShot(found->second.Clip, found->second.Volume, found->second.Pitch);
    }
};

}  // namespace game
