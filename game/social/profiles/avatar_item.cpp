#include "game/social/profiles/avatar_item.h"

DESCRIBE(AvatarItem, FIELDS(IsMine, _image))
DESCRIBE(FrameItem, FIELDS(IsMine, _item))
