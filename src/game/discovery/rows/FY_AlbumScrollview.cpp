#include "game/discovery/rows/FY_AlbumScrollview.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/discovery/rows/BaseSearchScrollview.h"
#include "game/kit/bus/Message.h"

namespace game {

void FY_AlbumScrollview::OnCreated() {
    BaseSearchScrollview::OnCreated();
    messages_.Add(MessageBusType::OnPartyStatusChange,
                  {*this, [this](const Message&) { Refresh(); }});  // a party may bring other pictures for albums
}

void FY_AlbumScrollview::OnSeeAllClicked() {
    BaseSearchScrollview::OnSeeAllClicked();
    AnalyticsHelper::LogBottomClickWithAccum("discover.album.seeall");
}

}  // namespace game
