#include "game/devtools/pages/GM_UrlItemView.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "platform/browser/Browser.h"

namespace game {

void GM_UrlItemView::set(const std::string& name, const std::string& address) const {
    title->text = name;
    url->SetTextSilently(address);
}

void GM_UrlItemView::Open() const {
    if (!url->Text().empty()) platform::OpenUrl(url->Text());
}

}  // namespace game
