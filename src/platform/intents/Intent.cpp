/*
 * Writes an intent as one journal line and leaves out empty parts: action "VIEW" with only the
 * extra id=7 reads "VIEW id=7".
 */
#include "platform/intents/Intent.h"

#include <unistd.h>

#include "engine/host/Journal.h"

namespace platform {

void StartActivity(const Intent& intent) {
    std::string line = intent.action;
    if (!intent.category.empty()) line += " " + intent.category;
    if (!intent.data.empty()) line += " " + intent.data;
    for (const auto& [name, value] : intent.extras) line += " " + name + "=" + value;
    engine::TheJournal().Note("intent", line);
}

int AppUserId() { return static_cast<int>(::getuid()); }

}  // namespace platform
