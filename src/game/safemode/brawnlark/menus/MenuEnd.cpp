#include "game/safemode/brawnlark/menus/MenuEnd.h"

#include "engine/base/text/Format.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/safemode/brawnlark/play/GameManager.h"
#include "game/safemode/brawnlark/play/ScoreSingleton.h"
#include "game/safemode/kit/ResultPanel.h"

namespace game::brawnlark {
namespace {
constexpr int kLimits[] = {9500, 7500, 5000};  // least scores for S, A and B
}

void MenuEnd::OnFirstFrame() {
    const int score = ScoreSingleton::Score();
    const std::size_t grade = safemode::ResultPanel::GradeOf(score, kLimits);
    const GradeLook& look = grades.at(grade);
    scoreText->text = engine::FormatNumber(score, "N0");
    gradeText->text = look.letter;
    gradeText->color = look.color;
    captionText->text = look.text;
    gradeImage->sprite = look.medal;
    for (const GradeLook& other : grades) other.figures->SetActive(&other == &look);
    animator->SetBool(GameManager::AnimatorGood, grade < 3);
    animator->SetBool(GameManager::AnimatorPerfect, grade == 0);
}

}  // namespace game::brawnlark
