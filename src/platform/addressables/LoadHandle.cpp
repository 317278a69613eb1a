#include "platform/addressables/LoadHandle.h"

namespace platform {

void LoadHandle::Release() const {
    if (!IsValid() || --load_->references > 0) return;
    const auto load = load_;  // those who learn of its end may drop this handle
    load->assets.clear();
    load->kept.clear();
    load->unwanted.Cancel();
}

}  // namespace platform
