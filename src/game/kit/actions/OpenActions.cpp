/*
 * Both actions hand an address to the platform and turn its yes or no into one of the two
 * callbacks, before Execute returns.
 */
#include "game/kit/actions/OpenActions.h"

#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "platform/browser/Browser.h"

namespace game {

void AOpenURL::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    platform::OpenUrl(data_.url) ? onSuccess() : onFail();
}

void AOpenStore::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    platform::OpenUrl(Singleton::GameInfo().AppStoreUrl) ? onSuccess() : onFail();
}

}  // namespace game
