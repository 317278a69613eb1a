/*
 * Pairs each closing message with its own skeleton data, while a single skeleton and label on
 * display serve them all.
 */
#pragma once
#include "engine/motion/skeletons/Skeleton.h"
#include "engine/ui/Label.h"

namespace game::vellotap {

// Says how a song went, once it is over.
class EndTextController final : public engine::Component {
public:
    engine::Ref<engine::SkeletonData> _skeletonAwesomeData, _skeletonFullComboData;
    engine::Ref<engine::Label> words;

    void ShowFullComboText();
    void ShowAwesomeText();
    DESCRIBED(EndTextController, _skeletonAwesomeData, _skeletonFullComboData, words)

private:
    // The skeleton must sit on this same object, because Show uses it without a check.
    void OnCreated() override { _skeletonGraphic = Owner().Get<engine::Skeleton>(); }
    void Show(const engine::Ref<engine::SkeletonData>& data, std::string text);
    engine::Ref<engine::Skeleton> _skeletonGraphic;
};

}  // namespace game::vellotap
