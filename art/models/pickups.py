"""Rewards that lie on the ground: there may be hundreds, so each has a few dozen triangles."""
from solids import lathe


def coin(k):
    """A round coin with a square hole, upright."""
    with k.at(0, .05, .3, 0, 90):
        lathe(k, 0, 0, 0, [(.28, 0), (.28, .1)], "gold", 10, smooth=False, shade=.1)
        k.add([(-.09, -.09, .11), (.09, -.09, .11), (.09, .09, .11), (-.09, .09, .11)], [(0, 1, 2, 3)], "timber", shade=0)


def honour_scroll(k):
    """A rolled letter with a red ribbon and seal."""
    with k.at(-.3, 0, .16, 90, 90):
        lathe(k, 0, 0, 0, [(.1, 0), (.1, .6)], "cloth_white", 7, shade=0)
        lathe(k, 0, 0, .24, [(.12, 0), (.12, .12)], "cloth_red", 7, shade=0)


def medal(k):
    """A golden disc on a blue ribbon."""
    k.add([(-.16, 0, .72), (0, -.02, .4), (.16, 0, .72)], [(0, 1, 2)], "cloth_blue", shade=.1)
    with k.at(0, .03, .26, 0, 90):
        lathe(k, 0, 0, 0, [(.24, 0), (.24, .07)], "gold", 10, smooth=False, shade=.1)
        lathe(k, 0, 0, .07, [(.13, 0), (.13, .02)], "lantern", 5, smooth=False, shade=0)


THINGS = (coin, honour_scroll, medal)
