/*
 * Fades a highlight image with the expansion of a card's cell, provided the custom K-pop interface
 * is enabled at creation.
 */
#include "game/songlists/card/decor/SongCardHighlightKpop.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/songlists/card/decor/SongCardAnimation.h"
#include "game/songlists/list/CellView.h"

namespace game {

void SongCardHighlightKpop::OnCreated() {
    if (!songCardUGui || !Singleton::FeatureConfig().CustomUIKpop.IsEnabled()) return;
    // The progress goes in unchanged, without the tenth power of SongCardAnimation, so 0.8 gives
    // an alpha of 0.8.
    songCardUGui->OnExpandProgress += {*this, [this](float progress) {
                                           if (uiHighlightKpop)
                                               SongCardAnimation::FadeImage(*uiHighlightKpop, progress);
                                       }};
}

}  // namespace game
