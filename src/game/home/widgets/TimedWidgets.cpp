/*
 * Drives widgets that change with time: an offer's clock, a number beside a filling ring, a
 * glinting button and a rotating set of buttons. Restarting the clock, the ring or the glint first
 * ends its earlier run. The offer clock keeps two measures: a counter of seconds decides when it
 * ends, while its text is worked out anew from the end time.
 */
#include "game/home/widgets/TimedWidgets.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/player/GlobalService.h"

namespace game {

void CountDownDoubleExp::OnEnabled() {
    messages_.Add(MessageBusType::LogedIntoServer,
                  {*this, [this](const Message&) {
                       // Without a stored text for the first offer, the login message hides the
                       // whole entity.
                       if (engine::ThePreferences().Text(GameConst::CACHE_DOUBLE_EXP_MAR1).empty())
                           Owner().SetActive(false);
                   }});
}

void CountDownDoubleExp::ShowFirstReward(std::int64_t dateCache) {
    Begin(false, engine::DateTime{dateCache} +
                     engine::TimeSpan::FromHours(ConfigManager::Instance().GameConfigsFrb().timeForDoubleEXPMar1));
}

void CountDownDoubleExp::ShowDaily(std::int64_t dateCache) {
    // The length in minutes is the third entry of DailyAdOfferReward, so the list needs at least
    // three.
    Begin(true, engine::DateTime{dateCache} +
                    engine::TimeSpan::FromMinutes(ConfigManager::Instance().GameConfigsFrb().DailyAdOfferReward.at(2)));
}

void CountDownDoubleExp::Begin(bool daily, engine::DateTime end) {
    isDaily = daily;
    end_ = end;
    // GetCountdownType reads isDaily and end_, so both must be set before this.
    totalSeconds = GetCountdownType().TotalSeconds();
    Owner().SetActive(true);
    // Two countdowns at once would both decrement totalSeconds and make it run out twice as fast.
    EndRoutines();
    Start(CountDown());
}

engine::TimeSpan CountDownDoubleExp::GetCountdownType() const {
    // Each kind has its own clock, and the start passed in must come from the same one, or the
    // time left is off by the difference between them.
    return end_ - (isDaily ? engine::DateTime::Now() : GlobalService::Instance().GetCurrentTimeServer());
}

engine::Routine CountDownDoubleExp::CountDown() {
    // The count may be fractional: 2.5 takes three ticks, to 1.5, 0.5 and -0.5. An offer that is
    // already over skips the loop.
    while (totalSeconds > 0) {
        co_await engine::Seconds(1);
        --totalSeconds;
        ShowUI();
    }
    if (isDaily) lbCountDown->text = "00:00:00";
    else Owner().SetActive(false);
}

void CountDownDoubleExp::ShowUI() const {
    if (totalSeconds <= 0) Owner().SetActive(false);
    const engine::TimeSpan time = GetCountdownType();
    lbCountDown->text = engine::Format("{0}:{1}:{2:00}", time.Hours(), time.Minutes(), time.Seconds());
}

void CountdownView::DoCountdown(float countdown, float timePerStep, engine::Delegate<void()> OnComplete) {
    StopCountdown();
    Owner().SetActive(true);
    lbCountdown->text = engine::FormatNumber(countdown);
    spriteCountdown->fillAmount = 0;
    engine::Sequence sequence;
    sequence.Append(engine::FillTo(*spriteCountdown, 1, countdown).SetEase(engine::Ease::Linear));
    // A countdown of 3 with steps of 1 writes 2, 1 and 0 at seconds 1, 2 and 3. timePerStep must
    // be positive, and countdown a multiple of it for the last number to be 0.
    for (int step = 1; step <= static_cast<int>(std::ceil(countdown / timePerStep)); ++step) {
        const float passed = timePerStep * static_cast<float>(step);
        sequence.CallAt(passed,
                        {*this, [this, left = countdown - passed] { lbCountdown->text = engine::FormatNumber(left); }});
    }
    tween = sequence.SetLife(*this).OnComplete(std::move(OnComplete));
}

void FlashAnimationButton::MenuContext() {
    if (!mainAnm) mainAnm = Owner().Get<engine::Image>();
    if (listImage.empty()) return;
    mainAnm->sprite = listImage.front();
    // Without this, each repeated call would leave another endless loop writing the same sprite.
    EndRoutines();
    Start(Glint());
}

engine::Routine FlashAnimationButton::Glint() {
    co_await engine::EndOfFrame();
    if (timeDelayFlash > 0) co_await engine::Seconds(timeDelayFlash);
    for (;;) {
        // The last picture of a round stays on during this wait. With four pictures and the
        // default times a round takes 1 + 4 * 0.15 = 1.6 s.
        co_await engine::Seconds(timeLoopFlash);
        for (std::size_t i = 0; i < listImage.size(); ++i) {
            mainAnm->sprite = listImage[i];
            // The pulse starts with the second picture, so a list of one never pulses. It isn't
            // awaited and runs beside the pictures, 0.6 s by default.
            if (i == 1 && itemScale)
                engine::Sequence()
                    .Append(engine::ScaleTo(*itemScale, scaleValue, timeScaling))
                    .Append(engine::ScaleTo(*itemScale, 1, timeScaling));
            co_await engine::Seconds(changeImgValue);
        }
    }
}

void SliderHomeButton::OnEnabled() {
    if (!ConfigManager::Instance().GameConfigs().enableSwichPlayBtnHome || objActive.empty()) return;
    if (engine::ThePreferences().Int(GameConst::CACHE_AB_TEST_BTNPLAYHOME) != 1) return;
    ShowIfSet(groupSwich, true);
    currentIndexObj = engine::TheRandom().Index(objActive.size());
    // One index serves all the lists, so objSwich and objslider must be at least as long as
    // objActive.
    for (std::size_t i = 0; i < objActive.size(); ++i) {
        ShowIfSet(objActive[i], i == currentIndexObj);
        ShowIfSet(objSwich[i], i == currentIndexObj);
        // Alpha is set directly here; the others start at 0, ready for Rotate to fade them in.
        objActive[i]->color.a = i == currentIndexObj ? 1 : 0;
    }
    Start(Rotate());
}

engine::Routine SliderHomeButton::Rotate() {
    constexpr int kSteps = 30;
    for (;;) {
        for (int n = kSteps; n >= 0; --n) {
            objslider[currentIndexObj]->Set(static_cast<float>(n) / kSteps);
            co_await engine::Seconds(timeWaiting / kSteps);
        }
        currentIndexObj = (currentIndexObj + 1) % objActive.size();
        // The next graphic must be active for its fade to be seen. Earlier ones only fade to 0 and
        // are not deactivated here.
        ShowIfSet(objActive[currentIndexObj], true);
        for (std::size_t i = 0; i < objActive.size(); ++i) {
            engine::FadeTo(*objActive[i], i == currentIndexObj ? 1 : 0, 0.35);
            ShowIfSet(objSwich[i], i == currentIndexObj);
        }
    }
}

}  // namespace game
