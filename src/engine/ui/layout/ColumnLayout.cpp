#include "engine/ui/layout/ColumnLayout.h"
