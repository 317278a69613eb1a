// The popup in which the player finds how late the phone's sound comes.
#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Slider.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/app/GameConst.h"
#include "game/ui/views/SVView.h"

namespace game {

// A beat sounds again and again, and with each one a point crosses the track. The player taps when the beat is heard:
// the place of the point then tells how late the sound comes. Speaker and headset each have an offset of their own.
class SyncMusicPopup : public SVView {
public:
    static constexpr float TOLERANCE = 0.0001f;

    engine::Ref<engine::AudioSource> audioSource;
    engine::Ref<engine::Slider> scrollbar;
    engine::Ref<engine::Label> syncTimeTxt;
    engine::Ref<engine::Image> yellowLineImg, runningImg;  // the mark of the last tap, and the point
    engine::Ref<engine::Entity> confirmPopup;
    // The offsets at the ends of the track, in seconds. They span exactly one beat. The part below 0 is for players who
    // tap a little early.
    float minValue = -0.1f, maxValue = 0.9f, stepValue = 0.005f;

    void OnSet(const engine::Any&) override {
        engine::Preferences& kept = engine::ThePreferences();
        confirmPopup->SetActive(false);
        yellowLineImg->SetAlpha(0);
        AudioEffectManager::Instance().HoldMusic(*this);
        kept.SetInt(GameConst::HEADSET_LIMIT,
                    std::max(kept.Int(GameConst::HEADSET_LIMIT), GameConst::MAX_SHOWN_HEADSET));
        storedNormal_ = kept.Float(GameConst::NORMAL_SYNC, GameConst::NORMAL_SYNC_VAL);
        storedHeadset_ = kept.Float(GameConst::HEADSET_SYNC, AudioDeviceDetector::UsualHeadsetSync());
        SetValue(Stored());
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        StartAudio(1);
    }
    void OnBeforeHide() override {
        SVView::OnBeforeHide();
        audioSource->Stop();
        AudioEffectManager::Instance().ReleaseMusic(*this);
    }
    void OnKeyBack() override { ClosePopup(); }

    void ButtonDecrease_OnClick() { SetValue(currentValue_ - stepValue); }
    void ButtonIncrease_OnClick() { SetValue(currentValue_ + stepValue); }
    void OnScrollbarChange(float value) { SetValue(std::lerp(minValue, maxValue, value)); }
    void OnChangeHideToggle(bool hides) const { runningImg->SetEnabled(!hides); }
    void OnClickPinkGround() {
        if (!audioSource->Playing()) return;
        PutAt(*yellowLineImg, PointPart());
        flash_.Kill();
        flash_ = engine::Sequence()
                     .Append(engine::FadeTo(*yellowLineImg, 1, 0.035))
                     .Wait(1)
                     .Append(engine::FadeTo(*yellowLineImg, 0, 1.25))
                     .SetTarget(*this);
        OnScrollbarChange(PointPart());
    }
    void ButtonReset_OnClick() {
        SetValue(Stored() = IsHeadset() ? AudioDeviceDetector::UsualHeadsetSync() : GameConst::NORMAL_SYNC_VAL);
    }
    void ButtonDone_OnClick() {
        engine::ThePreferences().SetFloat(IsHeadset() ? GameConst::HEADSET_SYNC : GameConst::NORMAL_SYNC,
                                          currentValue_);
        engine::ThePreferences().Save();
        OnClose();
    }
    void ClosePopup() {
        if (std::abs(currentValue_ - Stored()) <= TOLERANCE) return OnClose();
        confirmPopup->SetActive(true);
        engine::ScaleTo(*confirmPopup, 1, 0.25).From(engine::Vec3(0)).SetEase(engine::Ease::OutBack);
    }
    DESCRIBED(SyncMusicPopup, audioSource, scrollbar, syncTimeTxt, yellowLineImg, runningImg, confirmPopup, minValue,
              maxValue, stepValue, ButtonDecrease_OnClick, ButtonIncrease_OnClick, OnScrollbarChange,
              OnChangeHideToggle, OnClickPinkGround, ButtonReset_OnClick, ButtonDone_OnClick, ClosePopup)

private:
    static bool IsHeadset() { return AudioDeviceDetector::IsHeadsetConnected(); }
    static void PutAt(const engine::Image& mark, float part) { mark.Box().SetAnchors({part, 0.5f}, {part, 0.5f}); }
    float& Stored() { return IsHeadset() ? storedHeadset_ : storedNormal_; }

    // Where the point is, from 0 to 1. It follows the clock of the sound, so that the two never drift apart; the beat
    // is played when the point is at the offset 0.
    float PointPart() const {
        const float zero = -minValue / (maxValue - minValue);
        return audioSource->Playing()
                   ? std::fmod(zero + static_cast<float>(audioSource->Time() / audioSource->Length()), 1.0f)
                   : zero;
    }
    void OnFrame() override { PutAt(*runningImg, PointPart()); }
    void OnAppFocused(bool hasFocus) override {
        if (!hasFocus) audioSource->Stop();
        else if (!isClosing && !audioSource->Playing()) StartAudio(0.2);
    }
    void StartAudio(double delay) const {
        audioSource->Stop();
        audioSource->PlayDelayed(delay);
    }
    void SetValue(float seconds) {
        currentValue_ = std::clamp(seconds, minValue, maxValue);
        scrollbar->SetSilently((currentValue_ - minValue) / (maxValue - minValue));
        syncTimeTxt->SetText(engine::FormatNumber(currentValue_, "N3"));
    }

    float currentValue_ = 0, storedNormal_ = 0, storedHeadset_ = 0;
    engine::Tween flash_;
};

}  // namespace game
