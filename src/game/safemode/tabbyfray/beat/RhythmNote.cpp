#include "game/safemode/tabbyfray/beat/RhythmNote.h"

#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"

namespace game::tabbyfray {

void RhythmNote::CreateLevel(int index, E_RhythmTapAccuracy acc, float) {
    static constexpr std::array kPictures{"UI/Images/miss", "UI/Images/good", "UI/Images/perfect"};
    if (index < 0 || static_cast<std::size_t>(index) >= gradeList.size()) return;
    engine::Entity& grade = *gradeList[static_cast<std::size_t>(index)];
    grade.SetPosition(Owner().Position() + floatDistance);
    grade.SetActive(true);
    auto* image = grade.Get<engine::Image>();
    if (!image) return;
    image->sprite = engine::TheAssets().Load<engine::Sprite>(kPictures[static_cast<std::size_t>(acc)]);
    image->TakeNativeSize();
}
void RhythmNote::ClearText() {
    for (const auto& grade : gradeList) {
        if (grade) grade->SetActive(false);
    }
}

}  // namespace game::tabbyfray
