/*
 * Turns the result of each move into score and hype, and shows both. OnNoteHit changes the sums,
 * then Refresh limits the hype, derives the level from it and passes it on to the bar, the theatre
 * and the music. The level feeds back into the score of later perfect hits. At the end of the game
 * the score goes to ScoreSingleton.
 */
#include "game/safemode/brawnlark/play/ScoreManager.h"

#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/safemode/brawnlark/play/EMoveCompletionType.h"
#include "game/safemode/brawnlark/play/GameManager.h"
#include "game/safemode/brawnlark/play/ScoreSingleton.h"
#include "game/safemode/brawnlark/stage/Background.h"

namespace game::brawnlark {
namespace {
constexpr std::size_t kDigits = 5;  // a lower score is filled up with zeros

struct Sounds {
    float volume, reverb;
};
// Refresh reads this at hypeLevel - 1, so it needs an entry for each of the three levels.
constexpr Sounds kSounds[] = {{0.15f, -10000}, {0.18f, -2000}, {0.22f, -1000}};  // by hype level
}  // namespace

void ScoreManager::OnEnabled() {
    Listen(safemode::SafeModeEventManager::Subscribe(safemode::SafeModeEventID::OnNoteHit,
                                                     {this, &ScoreManager::OnNoteHit}));
    Listen(safemode::SafeModeEventManager::Subscribe(safemode::SafeModeEventID::OnGameEnd,
                                                     {this, &ScoreManager::OnGameEnd}));
}

void ScoreManager::OnNoteHit(const safemode::EventData& data) {
    const auto* completion = safemode::Payload<EMoveCompletionType>(data);
    if (!completion) return;
    switch (*completion) {
        case EMoveCompletionType::Missed:
        // The malus is negative and therefore added. It lowers the hype alone, the score stays.
        case EMoveCompletionType::Wrong: hypeScore += badMalus; break;
        case EMoveCompletionType::Early:
        case EMoveCompletionType::Late:
            score += goodScore;
            hypeScore += goodScore;
            break;
        case EMoveCompletionType::Perfect:
            // The level is still the one from before this hit. With 190 hype a perfect hit scores
            // 20 and lifts the hype to 210; the next one scores 40.
            score += perfectScore * hypeLevel;
            hypeScore += perfectScore;
            break;
        default: break;
    }
    Refresh();
}

void ScoreManager::Refresh() {
    const std::string digits = std::to_string(score);
    // 420 becomes "00420". The min keeps the unsigned difference from wrapping when the score has
    // more than five digits.
    scoreText->text = std::string(kDigits - std::min(digits.size(), kDigits), '0') + digits;
    // Must come before the level and the bar are derived: a miss at 30 hype ends at 0, not at -20.
    hypeScore = std::clamp(hypeScore, 0, hypeMax);
    // The limits themselves belong to the lower level: 200 is still level 1, 210 is level 2.
    hypeLevel = hypeScore > hypePerfect ? 3 : hypeScore > hypeGood ? 2 : 1;
    hypeBarFill->fillAmount = static_cast<float>(hypeScore) / static_cast<float>(hypeMax);
    // On level 3 both switches are on.
    background->SetAnimationBool(GameManager::AnimatorGood, hypeLevel > 1);
    background->SetAnimationBool(GameManager::AnimatorPerfect, hypeLevel > 2);
    const Sounds& sounds = kSounds[hypeLevel - 1];
    music->SetVolume(sounds.volume);
    music->SetReverb(sounds.reverb);
}

void ScoreManager::OnGameEnd(const safemode::EventData& data) {
    if (!data.empty()) ScoreSingleton::SetScore(score);
}

}  // namespace game::brawnlark
