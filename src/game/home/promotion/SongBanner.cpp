#include "game/home/promotion/SongBanner.h"

#include "game/home/HomeHelpers.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

void SongBanner::OnCreated() {
    if (_button) _button->clicked += {this, &SongBanner::OnSongBannerClick};
    _songBannerClick += {*this, [this] { GoToTab(_botNavigation); }};
}

void SongBanner::SetBannerClickAction(engine::Delegate<void()> clickAction, SongBannerSetUpType type) {
    if (type == SongBannerSetUpType::OVERRIDE) _songBannerClick.Clear();
    if (clickAction) _songBannerClick += std::move(clickAction);
}

void SongBanner::SetUrl(std::string url) const { _image->UpdateImageURL(std::move(url)); }

void SongBanner::OnSongBannerClick() {
    _songBannerClick();
    if (!_clickEventParam.empty()) AnalyticsHelper::LogAnalyticDic("banner_click", _clickEventParam);
}

}  // namespace game
