/*
 * Hands a released object to SObjectPooling, which either keeps it or destroys it.
 */
#include "game/safemode/vellotap/kit/BaseObject.h"

#include "game/safemode/vellotap/kit/SObjectPooling.h"

namespace game::vellotap {

void BaseObject::Release() { SObjectPooling::Release(*this); }

}  // namespace game::vellotap
