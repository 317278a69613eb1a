// The small components that result cards are built from.
#include "game/result/card/ResultCardParts.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/sound/Clip.h"
#include "engine/ui/UiTweens.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/inventory/Counter.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr float kTick = 0.3f;  // seconds

template <class T>
T AnyOf(const std::vector<T>& choices) {
    // The empty case comes first because there is no valid index to draw from an empty list.
    return choices.empty() ? T()
                           : choices[static_cast<std::size_t>(TheRandom().Int(0, static_cast<int>(choices.size())))];
}

}  // namespace

void ResultCardScoreTextView::SetScore(int score) {
    // The number kept here is where the next tween starts from, so a new count goes on from the
    // score on show.
    currentScore_ = score;
    _scoreText->SetText(FormatNumber(score, "N0"));
}

void ResultCardScoreTextView::SetOutlineColor(Color color) const {
    _scoreText->outline.color = color;
    // The glow has half the brightness of the outline, 0.4 for a channel of 0.8, and is opaque
    // whatever the alpha of the outline.
    _scoreText->glow.color = {color.r / 2, color.g / 2, color.b / 2, 1};
}

Tween ResultCardScoreTextView::GetScoreTweener(int targetScore) {
    // Without this, an earlier tween could go on writing to the same label beside the new one.
    scoreTweener_.Kill();
    scoreTweener_ = TweenOf<int>(
        *this, [this] { return currentScore_; }, [this](const int& score) { SetScore(score); }, targetScore,
        _tweenDuration);
    // Without keys in the curve, the tween keeps its default ease.
    if (!_scoreAnimmationCurve.keys.empty()) scoreTweener_.SetEase(_scoreAnimmationCurve);
    if (targetScore != 0) {
        // The ticks wait for the start of the tween, because it may sit in a sequence and begin
        // much later than this call. The cast rounds down: a duration of 1 second gives 3 ticks. A
        // target of 0 counts silently.
        scoreTweener_.OnStart({*this, [this] { StartStep(PlayTicks(static_cast<int>(_tweenDuration / kTick))); }});
    }
    // Sets the exact target at the end, even if the curve does not end at 1.
    return scoreTweener_.OnComplete({*this, [this, targetScore] { SetScore(targetScore); }});
}

Routine ResultCardScoreTextView::PlayTicks(int count) {
    for (int tick = 0; tick < count; ++tick) {
        co_await Seconds(kTick);
        // Rises from 0.5 but stays below 1: three ticks have pitches of 0.5, 0.67 and 0.83. A
        // count of 0 never gets to this division.
        const float pitch = 0.5f + 0.5f * static_cast<float>(tick) / static_cast<float>(count);
        AudioEffectManager::Instance().PlaySoundOneShot(_scoreTweenSFX, 1, pitch);
    }
}

// The sounds of stars and crowns as they appear; the last of them gets a bass note.
class StarGroupUIAnimationSFX : public Component {
public:
    struct StarGroupSFXData {
        Ref<engine::Clip> Clip;
        float Volume = 1, Pitch = 1;
        DESCRIBED(StarGroupSFXData, Clip, Volume, Pitch)
    };
    Ref<StarGroupUI> _starGroupUI;
    // With three icons, keys 0 to 2 are the stars and 3 to 5 the crowns.
    std::map<int, StarGroupSFXData> _sfxDataMap;  // the stars, then the crowns
    std::map<std::string, StarGroupSFXData> _otherSFXDict;

    void PlayStarAppearSound(int index) {
        const int icons = _starGroupUI->MaxStarCount();
        // When the crowns are complete too, the bass note is left to the last crown, so that it is
        // not heard twice.
        if (index + 1 == icons && _starGroupUI->CurrentCrown != icons) Play(_otherSFXDict, "bass_long");
        Play(_sfxDataMap, index);
    }
    void PlayCrownAppearSound(int index) {
        const int icons = _starGroupUI->MaxStarCount();
        if (index + 1 == icons) {
            Play(_otherSFXDict, "bass_long");
            Play(_otherSFXDict, "fire_hit");
        }
        // Crown indexes start at 0 again, so they are moved past the stars: with three icons,
        // crown 0 plays entry 3.
        Play(_sfxDataMap, index + icons);
    }
    DESCRIBED(StarGroupUIAnimationSFX, _starGroupUI, _sfxDataMap, _otherSFXDict)

protected:
    void OnCreated() override {
        // Without a star group neither handler is attached, which is why both can use _starGroupUI
        // unchecked.
        if (!_starGroupUI) return;
        _starGroupUI->OnStarAppear += {this, &StarGroupUIAnimationSFX::PlayStarAppearSound};
        _starGroupUI->OnCrownAppear += {this, &StarGroupUIAnimationSFX::PlayCrownAppearSound};
    }

private:
    // The type_identity_t keeps the key out of template deduction. Key then comes from the map
    // alone, and a literal such as "bass_long" converts to std::string.
    template <class Key>
    static void Play(const std::map<Key, StarGroupSFXData>& sounds, const std::type_identity_t<Key>& key) {
        const auto found = sounds.find(key);
        // An index or name without an entry is silent, so the maps need not be complete.
        if (found == sounds.end()) return;
        AudioEffectManager::Instance().PlaySoundOneShot(found->second.Clip, found->second.Volume, found->second.Pitch);
    }
};

// A mascot with a word on how the play went.
class MascotResultUI : public Component {
public:
    struct MascotResultInfo {
        std::vector<int> keyNumberArray;  // the counts of stars and crowns that it stands for
        std::vector<Ref<Sprite>> mascotSpriteArray;
        DESCRIBED(MascotResultInfo, keyNumberArray, mascotSpriteArray)
    };
    std::vector<MascotResultInfo> _mascotInfos;
    Ref<Image> _mascotSpriteRenderer;
    Ref<Label> _messageText;
    Ref<RectBox> _artistNameRect;  // makes room for it
    ResultMascotConfig _resultMascotConfig;

    void ShowMascotUI() const {
        // Stars and crowns share this one number: the phrases treat 4 to 6 as one to three crowns
        // on top of the stars.
        const int key = TheCounter().star;
        const MascotResultInfo* info = GetMascotInfoByKey(key);
        // A missing info ends the method before the text is set, so sprite and message change
        // together or not at all.
        if (!info)
            return LogV2::LogError("MascotResultUI: No mascot info found for star number " + std::to_string(key));
        _mascotSpriteRenderer->SetSprite(AnyOf(info->mascotSpriteArray));
        _messageText->SetText(GetMessageByKey(key));
    }
    const MascotResultInfo* GetMascotInfoByKey(int key) const {
        const auto found = std::ranges::find_if(_mascotInfos, [key](const MascotResultInfo& info) {
            return std::ranges::count(info.keyNumberArray, key) > 0;
        });
        // Points into the vector itself, so it must not be kept across changes to _mascotInfos.
        return found == _mascotInfos.end() ? nullptr : &*found;
    }
    std::string GetMessageByKey(int key) const {
        const ResultMascotConfig& texts = _resultMascotConfig;
        // The last group also catches numbers outside 0 to 6.
        const std::string text = AnyOf(key == 6               ? texts.TextPerformance_3_crown
                                       : key == 4 || key == 5 ? texts.TextPerformance_1_2_crown
                                       : key == 2 || key == 3 ? texts.TextPerformance_2_3_star
                                                              : texts.TextPerformance_0_1_star);
        return text.empty() ? text : LocalizationData::Get(text, text);
    }
    DESCRIBED(MascotResultUI, _mascotInfos, _mascotSpriteRenderer, _messageText, _artistNameRect, _resultMascotConfig)

protected:
    void OnEnabled() override {
        constexpr float kRoom = 130;
        ShowMascotUI();
        if (!_artistNameRect) return;
        // Only the right edge changes, and to a fixed offset, so repeated enabling has no further
        // effect.
        _artistNameRect->SetOffsets(_artistNameRect->OffsetMin(), {-kRoom, _artistNameRect->OffsetMax().y});
    }
};

// Shrinks an object with all that is in it where its parent is too low for it, as on a short phone with a banner.
class ScaleToParentHeight : public Component {
public:
    float overhang = 0;  // of what reaches above it, for which there is room above the parent
    DESCRIBED(ScaleToParentHeight, overhang)

protected:
    void OnLateFrame() override {
        RectBox& box = RectBox::Need(Owner());
        const float room = RectBox::Need(*Owner().Parent()).Height();
        // The fit is worked out only when the height of the parent changes. A change of the box or
        // of overhang alone takes effect with the next such change.
        if (std::exchange(room_, room) == room) return;
        // A box of 1000 with an overhang of 100 in a parent of 780 gets 880 / 1100 = 0.8. The
        // limits keep it from growing beyond its own size or shrinking below half.
        const float scale = std::clamp((room + overhang) / (box.Height() + overhang), 0.5f, 1.0f);
        Owner().SetLocalScale(Vec3(scale));
        // Moves the box up by half of what the overhang lost, 10 in that example. For a centred
        // box the lower edge is then at -390, the bottom of the parent, and the overhang ends at
        // 490, exactly 100 above its top.
        box.SetAnchoredPosition({0, overhang * (1 - scale) / 2});
    }

private:
    // The parent height last fitted to; 0 at first, so that any other height leads to a fit.
    float room_ = 0;
};

// Shows an object a moment after this one is shown.
class DelayActive : public Component {
public:
    Ref<Entity> targetObject;
    float delayTime = 1;  // seconds
    DESCRIBED(DelayActive, targetObject, delayTime)

protected:
    // Each enabling starts a new wait. The target is only ever switched on here, so it has to be
    // inactive beforehand for the delay to be seen.
    void OnEnabled() override { Start(ActivateAfterDelay()); }

private:
    Routine ActivateAfterDelay() {
        co_await Seconds(delayTime);
        if (targetObject) targetObject->SetActive(true);
    }
};

}  // namespace game
