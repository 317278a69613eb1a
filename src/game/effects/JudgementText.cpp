/*
 * Puts a word and a streak count on screen for a tile hit and animates them. OnHit fills the
 * texts, stamps since_ and draws the first frame through Show(0). OnFrame then feeds Show the
 * elapsed time until the text has faded and since_ is back at -1.
 */
#include "game/effects/JudgementText.h"

#include "engine/draw/TextRenderer.h"
#include "engine/time/Clock.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/themes/Moods.h"

namespace game {
namespace {

constexpr double kPop = 0.12, kStays = 0.45, kFades = 0.25;  // seconds
constexpr int kLeastStreak = 5;                              // shorter ones are no news

engine::Color LightOf(HitPrecision hit) {
    // A negative mood index counts as mood 0; one past the end gives a default colour.
    const auto mood = static_cast<std::size_t>(std::max(0, GlobalService::Instance().bgIdxMoodChange));
    if (mood >= TheMoods().size()) return {};
    return hit == HitPrecision::PERFECT ? TheMoods()[mood].glow : TheMoods()[mood].rim;
}

}  // namespace

void JudgementText::OnEnabled() {
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &JudgementText::OnHit};
    word->text = streak->text = "";
}
void JudgementText::OnDisabled() { NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &JudgementText::OnHit}; }

void JudgementText::OnHit(const OnTileHit_PointerDownArgs& hit) {
    constexpr std::array kWords{"Perfect", "Great", "Good", ""};
    const auto index = static_cast<std::size_t>(hit.Hit);
    word->text = index < kWords.size() ? kWords[index] : "";
    word->style.glow.color = LightOf(hit.Hit);
    const int row = TheCounter().current_perfect_streak;
    streak->text = row >= kLeastStreak ? "×" + std::to_string(row) : "";
    since_ = engine::TheClock().time;
    Show(0);
}

void JudgementText::OnFrame() {
    if (since_ >= 0) Show(engine::TheClock().time - since_);
}

void JudgementText::Show(double seconds) {
    const auto pop = static_cast<float>(std::max(0.0, 1 - seconds / kPop));
    // Starts at 1.15 times the size and settles by the square: after 0.06 s pop is 0.5 and the
    // scale 1.0375.
    Owner().SetLocalScale(engine::Vec3(1 + 0.15f * pop * pop));
    // Stays at 1 for the first 0.45 s, then falls to 0 at 0.7 s; at 0.575 s it is 0.5.
    const auto left = static_cast<float>(std::clamp((kStays + kFades - seconds) / kFades, 0.0, 1.0));
    word->style.color.a = streak->style.color.a = left;
    word->style.glow.color.a = left;
    if (left == 0) since_ = -1;
}

}  // namespace game
