#!/usr/bin/env python3
"""Models the stand-in's foods, and paints their surfaces, in standin/packages/purchase_divided. Icons are drawn by hand.

Lengths here are centimetres from the middle of the dish's floor: x to the right, y up, z away from the owner.
"""

import json
import math
import random
from pathlib import Path

FOODS = Path(__file__).resolve().parent.parent / "standin/packages/purchase_divided/home/feed"
CREAM, BERRY, LEAF = "#fffaf0", "#e8404a", "#6fb257"


def metres(values):
    return [round(value / 100, 5) for value in values]


def part(look, colour=None, at=None, turn=None, scale=None, **material):
    """A colour that doesn't begin with # is the name of a picture."""
    placed = {"position": at and metres(at), "rotation": turn and [round(angle) for angle in turn], "scale": scale}
    if colour:
        material = {"_Color" if colour.startswith("#") else "_MainTex": colour, **material}
    return {**{key: value for key, value in placed.items() if value}, **look, **({"material": material} if colour else {})}


def group(children, name=None, **place):
    return {**({"name": name} if name else {}), **part({}, **place), "children": children}


def turned(outline, colour, arc=360, **more):
    return part({"outline": metres(outline), **({"arc": arc} if arc < 360 else {})}, colour, **more)


def ball(radius, colour, **more):
    return turned([radius * value for value in (0, -1, 0.6, -1, 1.14, 0, 0.6, 1, 0, 1)], colour, **more)


def slab(edge, thickness, colour, size=1, **more):
    corners = metres(size * value for corner in edge for value in corner)
    return part({"edge": corners, "thickness": round(size * thickness / 100, 5)}, colour, **more)


def ring(count, radius, start=0):
    """Places round the middle, each with its angle from the far side."""
    angles = [start + 360 * index / count for index in range(count)]
    return [(radius * math.sin(math.radians(a)), radius * math.cos(math.radians(a)), (a + 180) % 360 - 180) for a in angles]


def rosette(*radii, repeat):
    count = len(radii) * repeat
    return [(radii[i % len(radii)] * -math.sin(2 * math.pi * i / count),
             radii[i % len(radii)] * math.cos(2 * math.pi * i / count)) for i in range(count)]


DISC = rosette(1.06, repeat=8)
HEART = [(0, -1.25), (1.25, 0.1), (0.95, 1.05), (0.15, 0.9), (0, 0.35), (-0.15, 0.9), (-0.95, 1.05), (-1.25, 0.1)]
LEAF_EDGE = [(-1.2, 0), (-0.4, -0.5), (0.5, -0.42), (1.3, 0), (0.5, 0.42), (-0.4, 0.5)]


def svg(body, width=100, height=100, pixels=256):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{pixels}" height="{round(pixels * height / width)}" '
            f'viewBox="0 0 {width} {height}">\n{body}\n</svg>\n')


def wash(*stops, kind="radial", height=100):
    """Fills the picture: from the middle outwards, or from the top down."""
    shape = 'r="0.62"' if kind == "radial" else 'x2="0" y2="1"'
    steps = "".join(f'<stop offset="{offset}" stop-color="{colour}"/>' for offset, colour in stops)
    return (f'<defs><{kind}Gradient id="wash" {shape}>{steps}</{kind}Gradient></defs>'
            f'<rect width="100" height="{height}" fill="url(#wash)"/>')


def specks(count, length, width, colour, box=(0, 0, 100, 100), opacity=1):
    chance = random.Random(count)
    strokes = ""
    for _ in range(count):
        angle = chance.uniform(0, math.pi)
        strokes += (f"M{chance.uniform(box[0], box[2]):.0f} {chance.uniform(box[1], box[3]):.0f}"
                    f"l{length * math.cos(angle):.1f} {length * math.sin(angle):.1f}")
    return line(strokes, colour, width, opacity)


def line(path, colour, width, opacity=1):
    return (f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-opacity="{opacity}" '
            'stroke-linecap="round" stroke-linejoin="round"/>')


def paw(x, y, size, colour):
    toes = "".join(f'<ellipse cx="{a}" cy="{b}" rx="3.6" ry="4.6"/>' for a, b in [(-12, -3), (-4.6, -11), (4.6, -11), (12, -3)])
    return (f'<g transform="translate({x} {y}) scale({size})" fill="{colour}">{toes}'
            '<path d="M0-3C6-3 12 6 10 10S3 12 0 12-8 14-10 10-6-3 0-3z"/></g>')


def text_of(node, depth=0):
    if "children" not in node:
        return json.dumps(node)
    head = json.dumps({key: value for key, value in node.items() if key != "children"})[:-1]
    lines = ",\n".join("    " * (depth + 1) + text_of(child, depth + 1) for child in node["children"])
    return f'{head}{", " if len(head) > 1 else ""}"children": [\n{lines}\n{"    " * depth}]}}'


SHADOW = svg('<defs><radialGradient id="soft" r="0.5"><stop offset="0.6" stop-color="#3a2410" stop-opacity="0.38"/>'
             '<stop offset="1" stop-color="#3a2410" stop-opacity="0"/></radialGradient></defs>'
             '<rect width="100" height="100" fill="url(#soft)"/>', pixels=64)


def serve(package, names, stages, pictures, shadows=(), extras=()):
    """`shadows` has the width of each stage's."""
    children = []
    for index, parts in enumerate(stages):
        if shadows:
            shade = part({"shape": "Rectangle"}, "shadow", at=(0, 0.05, 0), turn=(90, 0, 0), scale=shadows[index] / 100,
                         unlit=True, seeThrough=True)
            parts = [{"name": f"Shadow{index}", **shade}, *parts]
        children.append({"name": f"Stage{index}", **({"active": False} if index else {}), "children": parts})
    model = {"modelObjects": [child["name"] for child in children],
             **({"shadowMeshRenderers": [f"Shadow{index}" for index in range(len(stages))]} if shadows else {})}
    for name in names.split():
        whole = {"name": name, "components": {"FeedModel": model}, "children": [*children, *extras]}
        (FOODS / package / f"{name}.json").write_text(text_of(whole) + "\n")
    for name, picture in {**pictures, **({"shadow": SHADOW} if shadows else {})}.items():
        (FOODS / package / f"{name}.svg").write_text(picture)


def crunchies():
    shapes = [(DISC, "#b8682c"), (HEART, "#d9622f"), (rosette(1.45, 0.7, repeat=5), "#eab04e"), (DISC, "#cf8a40"),
              (rosette(1.55, repeat=3), "#96532a"), (DISC, "#dfa054"), (HEART, "#c27535"), (rosette(1.3, repeat=4), "#93ad4e")]

    def heap(radius, height, count):
        chance = random.Random(count)
        parts = [turned([radius, 0, 0.92 * radius, 0.55 * height, 0.42 * radius, height, 0, height], "kibble", tiles=[6, 1.5])]
        for index in range(count):
            out, angle = math.sqrt((index + 0.4) / count), index * 137.5
            edge, colour = shapes[(index + index // 8) % len(shapes)]
            at = (0.92 * radius * out * math.sin(math.radians(angle)), height * (1 - 0.42 * out ** 3) + 0.2,
                  0.92 * radius * out * math.cos(math.radians(angle)))
            parts.append(slab(edge, 0.95, colour, size=0.82, at=at, roughness=0.55,
                              turn=(90 + 42 * out + chance.uniform(-18, 18), angle, chance.uniform(0, 360))))
        return parts

    tones = ["#b8682c", "#96532a", "#cf8a40", "#a85c2a"]
    pieces = "".join(f'<circle cx="{25 * column + 12.5 * (row % 2)}" cy="{25 * row}" r="12" fill="{tones[(row % 4 + 3 * column) % 4]}"/>'
                     for row in range(5) for column in range(5))
    serve("crunchies", "crunchies", [heap(5.5, 3.6, 32), heap(5.1, 2.6, 18), heap(4.3, 1.4, 10), heap(2.4, 0.4, 4)],
          {"kibble": svg('<rect width="100" height="100" fill="#61351a"/>' + pieces, pixels=128)}, [13.5, 12, 10, 6])


def grains(count):
    return specks(count, 3.2, 2.6, "#e2d3b8", opacity=0.75) + specks(count + 1, 3, 2.3, "#ffffff")


def salmon():
    whole = [(-4.6, -1.3), (-1, -1.9), (3.2, -1.7), (4.9, -0.6), (4.4, 1.5), (0.5, 2.1), (-3.4, 1.9), (-4.9, 0.6)]
    half = [(-2.6, -1.7), (2, -1.7), (2.5, -1), (1.5, -0.5), (2.3, 0.3), (1.5, 0.9), (2.2, 1.9), (-1.6, 2), (-3, 0.6)]

    def rice(radius, height):
        return turned([radius, 0, 0.97 * radius, 0.75 * height, 0.5 * radius, height, 0, height], "rice", tiles=[5, 1.2])

    def fillet(edge, y):
        return group([slab(edge, 1.7, "fillet", roughness=0.4), slab(edge, 0.7, "#7c6a62", size=1.03, at=(0, 0, 0.7))],
                     at=(-0.2, y, 0.9), turn=(68, -14, 0))

    def broccoli(x, y, z):
        return group([ball(0.75, "floret", at=(a, 0.5 * (a == 0), b)) for a, b in [(0, 0), (-0.7, -0.3), (0.6, -0.5), (0.1, 0.7)]],
                     at=(x, y, z))

    def carrot(x, y, z):
        return slab(rosette(1.35, 1.35, 0.6, repeat=5), 0.4, "#f7902e", size=0.85, at=(x, y, z), turn=(55, 0, 0))

    lemon = slab(DISC, 0.25, "lemon", size=1.7, at=(3, 3, -2.5), turn=(48, -22, 0), roughness=0.35)
    herbs = [slab(LEAF_EDGE, 0.15, LEAF, size=0.8, at=(x, 4.75, 0.8), turn=(60, 0, turn)) for x, turn in [(-0.8, 150), (0.5, 35)]]
    flakes = "".join(f"M{x} -4q-11 26 3 54" for x in range(12, 110, 12))
    segments = "".join(f"M50 50l{x:.0f} {z:.0f}" for x, z, _ in ring(8, 40))
    serve("salmon", "salmon",
          [[rice(5.6, 2.5), fillet(whole, 3.6), *herbs, lemon, broccoli(-3.3, 2.7, -2.5), carrot(-0.3, 2.7, -3.7)],
           [rice(5.2, 1.9), fillet(half, 2.9), broccoli(-3, 2.1, -2.4), carrot(1.6, 2.1, -3)],
           [rice(3.6, 0.9), broccoli(-1, 1.4, -0.8)]],
          {"rice": svg('<rect width="100" height="100" fill="#f6eedd"/>' + specks(90, 8, 6, "#e2d3b8") + specks(91, 8, 5.5, "#ffffff"), pixels=128),
           "fillet": svg(wash((0, "#ff9d66"), (0.65, "#f67c45"), (1, "#d4592b"), height=44) + line(flakes, "#ffd9bd", 1.5, 0.9)
                         + line("M22 36l16-28M44 37l16-29M66 36l15-27", "#8f3d1a", 3.4, 0.5) + specks(22, 0.3, 1, "#5b3a22", (8, 6, 92, 38)), height=44),
           "lemon": svg('<rect width="100" height="100" fill="#f7cd2e"/><circle cx="50" cy="50" r="43" fill="#fffbe0"/>'
                        '<circle cx="50" cy="50" r="37" fill="#fde567"/>' + line(segments, "#fffbe0", 4), pixels=128),
           "floret": svg('<rect width="100" height="100" fill="#4a9140"/>' + specks(120, 0.5, 7, "#7dbf5c"), pixels=64)},
          [13.5, 12.5, 9])


def rice_ball(package, name, topping, tint="#fffdf6"):
    whole = [(-2.6, -2.6), (2.6, -2.6), (3.7, -1.2), (1, 3.3), (-1, 3.3), (-3.7, -1.2)]
    bitten = [(-2.6, -2.6), (2.6, -2.6), (3.7, -1.2), (2.3, 1.4), (1.2, 0.4), (0, 0.7), (-1.2, 0.4), (-2.3, 1.4), (-3.7, -1.2)]
    picture = name + "_rice"

    def one(edge, x, z, yaw, size=1):
        on_top = topping if edge is whole else []
        return group([slab(edge, 2.7, picture), *on_top], at=(x, 1 + 2.5 * size, z), turn=(16, yaw, 0), scale=size)

    leaves = [slab(LEAF_EDGE, 0.04, colour, size=5.2, at=(0, y, -0.6), turn=(86, yaw, 0), roughness=0.4)
              for colour, y, yaw in [("#5da04d", 1.0, 24), ("#7dbb5e", 1.2, -20)]]
    pickles = [slab(DISC, 0.4, "#f8d648", size=1.05, at=(x, 2, z), turn=(50, 10, 0)) for x, z in [(-3.3, -2.6), (-2.3, -3.3)]]
    nori = ('<rect x="30" y="58" width="40" height="50" rx="3" fill="#26392e"/>' + specks(40, 3, 0.8, "#4a6650", (33, 61, 65, 98)))
    serve(package, f"{name} {name}AR",
          [[*leaves, one(whole, -2.1, 1.6, 12), one(whole, 2, -1, -14), *pickles],
           [*leaves, one(whole, 0.3, 0.3, -6), pickles[0]], [*leaves, one(bitten, 0, 0, 8, 0.8)]],
          {picture: svg(wash((0.45, tint), (1, "#e6d7bd")) + grains(150) + specks(13, 1.2, 1.4, "#3d3229", (25, 22, 75, 52)) + nori)},
          [12.5, 11, 10])


def rice_balls():
    def bits(colour, radius):
        return [ball(radius, colour, at=(x, y, z), roughness=0.45)
                for x, y, z in [(0, 2.9, -0.5), (-0.65, 2.4, -0.9), (0.6, 2.45, -0.9), (0, 1.9, -1.2)]]

    plum = [slab(LEAF_EDGE, 0.2, LEAF, size=1.1, at=(0.4, 1.5, -1.35), turn=(0, 0, 35)),
            ball(0.85, "#d1304a", at=(0, 1.4, -1.3), scale=[1, 1, 0.7], roughness=0.3)]
    rice_ball("rice_ball", "rice_ball", [])
    rice_ball("rice_ball", "rice_ball_plum", plum)
    rice_ball("rice_ball", "rice_ball_salmon", bits("#f8834d", 0.6))
    rice_ball("rice_ball_spring", "rice_ball_pea", bits("#7fc153", 0.5))
    rice_ball("rice_ball_autumn", "rice_ball_chestnut", bits("#eebb45", 0.65), tint="#fbeed8")


def biscuit(name, icing, sprinkles):
    knob = [(2.2, -1), (2.9, -2.3), (4.5, -2.2), (4.9, -0.8), (4.1, 0), (4.9, 0.8), (4.5, 2.2), (2.9, 2.3), (2.2, 1)]
    bone = knob + [(-x, -y) for x, y in knob]
    half = [(x - 1.8, y) for x, y in knob + [(-0.6, 1), (-0.9, 0.6), (-0.3, 0.2), (-0.9, -0.3), (-0.6, -1)]]

    def apple(x, z, yaw):
        wedge = [(-2.2, 0.5), (-1.3, -0.9), (1.3, -0.9), (2.2, 0.5), (0, 0.45)]
        return group([slab(wedge, 0.9, "#fff0bf"), slab(wedge, 0.8, "#dc3d3d", size=1.08, at=(0, -0.22, 0), roughness=0.3)],
                     at=(x, 1.9, z), turn=(50, yaw, 0))

    crumbs = [ball(0.3, "#d99a4c", at=(x, 0.3, z)) for x, z, _ in ring(5, 3.1, 20)]
    under = slab(bone, 1.3, "baked", at=(0, 1.5, 1.2), turn=(80, 22, 0))
    baked = wash((0.3, "#f3c877"), (0.8, "#e0a250"), (1, "#c47f36"), height=50) + specks(70, 0.3, 1, "#b9772f", (0, 0, 100, 50), 0.6)
    holes = line("".join(f"M{x} 25h.1" for x in (30, 43, 57, 70)), "#a8672a", 4)
    drizzle = line("M25 33l8-16 5 16 8-16 5 16 8-16 5 16 8-16", icing, 3.4) + specks(16, 1.2, 1.8, sprinkles, (22, 17, 76, 32))
    serve(name, name,
          [[under, slab(bone, 1.3, "iced", at=(0, 3.3, 0.2), turn=(58, -10, 8)), apple(-2, -3.3, 20), apple(2.3, -3.2, -24)],
           [under, apple(0.5, -2.8, -10), *crumbs[:3]], [slab(half, 1.3, "baked", at=(0, 0.9, 0.4), turn=(78, -20, 0)), *crumbs]],
          {"baked": svg(baked + holes, height=50), "iced": svg(baked + drizzle, height=50)}, [12.5, 11, 7])


RADIUS, HEIGHT, STAND = 4.5, 4.2, 1.3
STRAWBERRY = svg(wash((0, "#d92b3a"), (0.7, "#ee4a4c"), (1, "#f8907a"), kind="linear")
                 + line("".join(f"M{x + 6 * (y // 14 % 2)} {y}v2" for x in range(3, 100, 12) for y in range(12, 90, 14)), "#ffe6a0", 2), pixels=64)


def strawberry(x, y, z):
    return turned([0, 0, 1, 0, 0.95, 1, 0.25, 2, 0, 2], "strawberry", at=(x, y, z), roughness=0.3)


def dollop(x, y, z, colour=CREAM):
    return turned([0.8, 0, 0.95, 0.35, 0.4, 0.6, 0.65, 0.75, 0.15, 1, 0, 1.4], colour, at=(x, y, z))


def cake(package, name, sponge, filling, icing, topping, centre=(), arcs=(360, 265, 120), extras=()):
    """It is eaten slice by slice from the front. `topping` gives what stands on it, each with its angle."""
    def stage(arc):
        top = STAND + HEIGHT
        parts = [turned([2.6, 0, 2, 0.9, 5.2, 1, 5.6, STAND + 0.15, 5, STAND, 0, STAND], "#ffffff", roughness=0.3),
                 turned([RADIUS, STAND, RADIUS, top - 0.4], name + "_side", arc, tiles=[round(arc / 90, 2), 1]),
                 turned([RADIUS, top - 0.5, RADIUS + 0.05, top, RADIUS - 0.9, top, 0, top], icing, arc, roughness=0.45)]
        for angle in (arc / 2, -arc / 2) if arc < 360 else ():
            at = (RADIUS / 2 * math.sin(math.radians(angle)), STAND + HEIGHT / 2, RADIUS / 2 * math.cos(math.radians(angle)))
            parts.append(part({"shape": "Cube"}, name + "_cut", at=at, turn=(0, angle, 0), scale=metres([0.04, HEIGHT - 0.06, RADIUS - 0.04])))
        return parts + [thing for thing, angle in topping(top) if abs(angle) < arc / 2 - 12 or arc == 360] + (list(centre) if arc == 360 else [])

    layers = (f'<rect width="100" height="60" fill="{sponge}"/>' + specks(90, 0.4, 1.2, "#7a4a1c", (0, 0, 100, 60), 0.18)
              + line("M0 27H100M0 46H100", filling, 7) + line("M8 27h7M41 27h7M74 27h7M24 46h7M57 46h7M88 46h7", BERRY, 4.6))
    drips = f'<path d="M0 0H100V8Q94 8 93 14T84 14 76 9 69 18 60 17 52 8 44 12 35 13 28 9 20 19 11 17 0 8z" fill="{icing}"/>'
    serve(package, name, [stage(arc) for arc in arcs],
          {name + "_side": svg(layers + drips, height=60), "strawberry": STRAWBERRY,
           name + "_cut": svg(layers + f'<rect width="100" height="9" fill="{icing}"/>', height=60, pixels=128)}, [11] * 3, extras)


def figure(x, z, yaw, **more):
    fur, dark = "#faf1e4", "#43342b"
    parts = [{"name": "ozle_body", **ball(0.75, fur, at=(0, 0.7, 0))}, {"name": "ozle_head", **ball(0.95, fur, at=(0, 2, -0.2))},
             ball(0.4, CREAM, at=(0, 1.75, -1)), ball(0.15, dark, at=(0, 1.9, -1.38))]
    for side in (-1, 1):
        parts += [ball(0.5, "#a8744a", at=(0.95 * side, 1.95, -0.1), scale=[0.5, 1.25, 0.8]), ball(0.13, dark, at=(0.4 * side, 2.25, -1.1))]
    return {**more, **group(parts, "figure", at=(x, STAND + HEIGHT - 0.05, z), turn=(0, yaw, 0))}


def cakes():
    top = STAND + HEIGHT

    def berries_and_cream(y):
        return ([(strawberry(x, y - 0.1, z), a) for x, z, a in ring(5, 3.1)] + [(dollop(x, y - 0.1, z), a) for x, z, a in ring(5, 3.3, 36)])

    def cherries(y):
        return [(group([dollop(0, 0, 0), ball(0.42, "#c81f3c", at=(0, 1.2, 0), roughness=0.2)], at=(x, y - 0.1, z)), a) for x, z, a in ring(7, 3.3)]

    def candle(x, z, colour):
        flame = turned([0, 0, 0.42, 0.2, 0.2, 0.7, 0, 1.2], "#ffc23b", at=(0, 2.7, 0), unlit=True)
        return group([turned([0.24, 0, 0.24, 2.5, 0.2, 2.6, 0, 2.6], colour), flame], at=(x, top, z))

    cake("party_cake", "party_cake", "#f6d382", CREAM, CREAM, berries_and_cream,
         [slab(HEART, 0.35, "#f58fa9", size=1.3, at=(0, top + 1.4, 0), turn=(15, 0, 0), roughness=0.35)])
    cake("party_cake", "birthday_cake", "#7d4a2e", "#f7dfc4", "#f9a9bd", cherries,
         [candle(x, z, colour) for (x, z, _), colour in zip(ring(3, 1.3), ["#7db7e8", "#ffd25e", "#7fd0c4"])])

    # The app knows the friendship cake by the order and the names of these three. The collection shows the second.
    places = [(-2.3, 0.9, 20), (0, 2, 0), (2.3, 0.9, -20)]
    figures = [group([figure(*place) for place in places], "cake_ozle_color_fixed"),
               group([figure(*place, components={"OZLEAppearance": {}}) for place in places], "PartsOfFood_figures"),
               group([{"name": "gray_2026_0101_0000"}], "barred_colors")]
    cake("shared_cake", "shared_cake", "#b9d98a", CREAM, CREAM,
         lambda y: [((strawberry if index % 2 == 0 else dollop)(x, y - 0.1, z), a) for index, (x, z, a) in enumerate(ring(9, 3.3, 100)[:5])],
         arcs=(360, 290, 200), extras=figures)

    bow = [slab(HEART, 0.5, "#f5577c", size=0.9, at=(1.05 * side, 3.1, -5.1), turn=(10, 0, -90 * side)) for side in (-1, 1)]
    serve("party_cake", "hitokoto_cloche hitokoto_clocheAR",
          [[turned([0, 0, 3, 0, 5.8, 1.3, 6, 1.7, 5, 1.5, 0, 1.5], "#dfe4ec", roughness=0.3),
            turned([5.1, 1.5, 5.1, 5, 2.6, 7.2, 0, 7.2], "silver", roughness=0.25), ball(0.8, "#f6b93b", at=(0, 7.8, 0), roughness=0.25),
            turned([5.16, 2.6, 5.12, 3.6], "#f5577c"), *bow, ball(0.42, "#e2446b", at=(0, 3.1, -5.3))]],
          {"silver": svg(wash((0, "#ffffff"), (0.35, "#d5dce6"), (0.55, "#f6f8fb"), (1, "#9aa6b8"), kind="linear"), pixels=64)}, [13])


def drink(name, surface, garnish=()):
    def level(radius, y):
        return slab(rosette(1.02, repeat=14), 0.04, "surface", size=radius, at=(0, y, 0), turn=(90, 0, 0), roughness=0.35)

    serve(name, name, [[level(5.85, 1.25), *garnish], [level(5.55, 0.7)], [level(5.1, 0.15)]], {"surface": svg(surface)})


def drinks():
    ripples = "".join(f'<circle cx="54" cy="47" r="{r}" fill="none" stroke="#fff" stroke-width="1.3" stroke-opacity="{o}"/>'
                      for r, o in [(7, 0.8), (16, 0.55), (27, 0.3)])
    ice = [slab(rosette(1.45, 1.1, repeat=4), 1.5, "#e3f6ff", at=at, turn=turn, roughness=0.15)
           for at, turn in [((-2.4, 1.4, 1.6), (70, 25, 10)), ((-0.2, 1.3, 3), (105, -20, 40))]]
    mint = [slab(LEAF_EDGE, 0.12, LEAF, size=1.1, at=(x, 1.5, z), turn=(80, yaw, 0)) for x, z, yaw in [(2.6, -1.6, -30), (1.4, -2.3, 40)]]
    drink("water", wash((0, "#b5ebfb"), (0.55, "#7fd0f3"), (0.85, "#4aa8e0")) + ripples
          + line("M16 58q3 14 15 22M36 83l4 1", "#ffffff", 3, 0.75), ice + mint)
    foam = "".join(f'<circle cx="{50 + x:.0f}" cy="{50 + z:.0f}" r="{1.2 + index * 7 % 4 * 0.5}" fill="#fff" stroke="#e6d3b0" stroke-width="0.5"/>'
                   for index, (x, z, _) in enumerate(ring(23, 41)))
    drink("milk", wash((0.4, "#fffef9"), (0.7, "#fbf1dc"), (0.85, "#ecd9b4")) + foam + paw(50, 51, 1.55, "#d9a15c"))


crunchies()
salmon()
rice_balls()
biscuit("biscuit", "#fff6e2", "#dc3d3d")
biscuit("biscuit_honey", "#c9701a", "#fff0bf")
biscuit("biscuit_blossom", "#f9a9bd", "#ffffff")
biscuit("biscuit_snow", "#ffffff", "#9fd0f5")
cakes()
drinks()
