/*
 * Turns the expansion progress of a card's cell into one opacity and hands it to canvas groups,
 * images, labels and eased parts alike. The eased parts are collected once, at creation, so one
 * added later is not driven.
 */
#include "game/songlists/card/decor/SongCardAnimation.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/songlists/list/CellView.h"

namespace game {

using namespace engine;

void SongCardAnimation::FadeImage(Image& image, float alpha) {
    image.Owner().SetActive(alpha > 0);
    image.SetAlpha(alpha);
}

void SongCardAnimation::OnCreated() {
    // Inactive objects are searched too, since a part that is hidden now must still follow the
    // card when it opens.
    for (IEasedAnimatable* part : Owner().GetAllBelow<IEasedAnimatable>(Inactive::Include))
        easedAnimatables_.emplace_back(part);
    if (auto* cell = Owner().Get<CellView>()) cell->OnExpandProgress += {this, &SongCardAnimation::OnProgress};
    // Puts everything in the closed state without waiting for the cell's first event.
    OnProgress(0);
}

// The progress is the card's height over its full height, so it begins near 0.8: the tenth power spreads that out.
void SongCardAnimation::OnProgress(float progress) {
    // A progress of 0.8 gives about 0.11, 0.9 about 0.35, and 1 stays 1.
    const float eased = std::pow(progress, 10.0f);
    for (const Ref<CanvasGroup>& group : _canvasGroups) {
        if (group) group->alpha = eased;
    }
    for (const Ref<Image>& image : _fadeImages) {
        if (image) FadeImage(*image, eased);
    }
    for (const Ref<Label>& text : _texts) {
        if (text) text->SetAlpha(eased);
    }
    for (const Ref<IEasedAnimatable>& part : easedAnimatables_) {
        if (part) part->ApplyEased(eased);
    }
}

}  // namespace game
