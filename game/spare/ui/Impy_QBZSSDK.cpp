#include "game/spare/ui/Impy_QBZSSDK.h"
