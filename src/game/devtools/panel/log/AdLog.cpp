#include "game/devtools/panel/log/AdLog.h"

#include "engine/ui/Label.h"

namespace game {

void AdLog::Init(const std::string& log) const { content->text = log; }

std::string AdLog::GetContent() const { return content->text; }

}  // namespace game
