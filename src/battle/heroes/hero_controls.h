#pragma once

class BaseHero;

// He waits for no order any more, and the button of his skill is locked until he may cast again.
void ReleaseControls(const BaseHero& hero);
