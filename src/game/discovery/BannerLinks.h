#pragma once

namespace game {

class IDiscoveryContent;
class MessageSubscriptions;

// While subscribed, the banners of song lists open their album, genre or difficulty in the discovery tab.
void FollowBanners(MessageSubscriptions& messages, IDiscoveryContent& discovery);

}  // namespace game
