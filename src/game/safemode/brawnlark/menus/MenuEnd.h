#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game::brawnlark {

// What a grade looks like: its medal, what she thinks of him, and where the two stand.
struct GradeLook {
    std::string letter, text;
    engine::Ref<engine::Sprite> medal;
    engine::Color color;
    engine::Ref<engine::Entity> figures;
    DESCRIBED(GradeLook, letter, text, medal, color, figures)
};

// The end scene: score and grade.
class MenuEnd final : public engine::Component {
public:
    std::vector<GradeLook> grades;           // S, A, B, C
    engine::Ref<engine::Animator> animator;  // the theatre, as bright as the grade is good
    engine::Ref<engine::Label> scoreText, gradeText, captionText;
    engine::Ref<engine::Image> gradeImage;
    DESCRIBED(MenuEnd, grades, animator, scoreText, gradeText, captionText, gradeImage)

private:
    void OnFirstFrame() override;
};

}  // namespace game::brawnlark
