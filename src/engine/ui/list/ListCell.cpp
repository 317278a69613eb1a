#include "engine/ui/list/ListCell.h"
