#!/usr/bin/env python3
"""Draws the stand-in's picture book, "Mivo and the Moon", into standin/packages/books."""

import json
import re
import shutil
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
BOOKS = ROOT / "standin/packages/books/books"
PICTURES = "books/moon/pictures"

STAR = "M50 8l12 26 28 4-20 20 5 28-25-13-25 13 5-28-20-20 28-4z"
FACE = ('<path d="M33 48q5 5 10 0M57 48q5 5 10 0M44 62q6 6 12 0" fill="none" stroke="#8a6420" stroke-width="2.5" '
        'stroke-linecap="round"/><g fill="#f4a988"><circle cx="30" cy="58" r="5"/><circle cx="70" cy="58" r="5"/></g>')
PUPPY_FILE = (ROOT / "owner/first_run/pictures/puppy_sitting.svg").read_text()
PUPPY_WIDTH, PUPPY_HEIGHT = map(float, re.search(r'viewBox="\S+ \S+ (\S+) (\S+)"', PUPPY_FILE).groups())
PUPPY_ORIGIN = re.search(r'viewBox="(\S+) (\S+)', PUPPY_FILE).groups()
PUPPY_SHAPES = re.search(r"<svg[^>]*>(.*)</svg>", PUPPY_FILE, re.S).group(1)

# Each on a square of 100.
DRAWINGS = {
    "moon": '<circle cx="50" cy="50" r="49" fill="#fff3c4" opacity="0.45"/><circle cx="50" cy="50" r="40" fill="#ffe08a"/>'
            + FACE,
    "star": f'<path d="{STAR}" fill="#ffd25e" stroke="#ffd25e" stroke-width="8" stroke-linejoin="round"/>',
    "cloud": '<path d="M24 74a19 19 0 0 1-1-38 25 25 0 0 1 47-3 21 21 0 0 1 6 41z" fill="#dfe6f5"/>' + FACE,
    "house": '<path d="M20 48h60v44H20z" fill="#fffaf0"/><path d="M10 52L50 16l40 36z" fill="#d9573b" stroke="#d9573b" '
             'stroke-width="8" stroke-linejoin="round"/><path d="M30 92V74a9 9 0 0 1 18 0v18z" fill="#3fb3a7"/>'
             '<rect x="56" y="64" width="16" height="16" rx="3" fill="#ffd25e"/>',
    "puppy": f'<g transform="translate({50 - 50 * PUPPY_WIDTH / PUPPY_HEIGHT:.1f} 0) scale({100 / PUPPY_HEIGHT:.4f}) '
             f'translate({-float(PUPPY_ORIGIN[0])} {-float(PUPPY_ORIGIN[1])})">{PUPPY_SHAPES}</g>',
}
# In metres, on a screen that is 0.6 high.
SIZES = {"moon": 0.13, "star": 0.05, "cloud": 0.16, "house": 0.15, "puppy": 0.17}


def write(name, content):
    path = BOOKS / name
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(content if isinstance(content, str) else json.dumps(content) + "\n")


def svg(shapes, height=100):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="512" height="{round(5.12 * height)}" '
            f'viewBox="0 0 100 {height}">{shapes}</svg>\n')


def put(name, x, y, size):
    return f'<g transform="translate({x} {y}) scale({size / 100})">{DRAWINGS[name]}</g>'


def sway(property, one, other, seconds):
    keys = [[0, one], [seconds / 2, other, "InOutSine"], [seconds, one, "InOutSine"]]
    return {"loop": True, "tracks": [{"part": "Picture", "property": property, "keys": keys}]}


def template(name):
    """It fades in by itself; a page may name one of its movements."""
    fade_in = {"tracks": [{"property": "opacity", "keys": [[0, 0], [0.6, 1]]}]}
    picture = {"name": "Picture", "shape": "Rectangle", "scale": SIZES[name], "clips": {"appear": fade_in},
               "startClip": "appear", "material": {"_MainTex": name + "_picture", "unlit": True, "seeThrough": True}}
    clips = {"float": sway("position", [0, 0, 0], [0, 0.012, 0], 4),
             "drift": sway("position", [-0.015, 0, 0], [0.015, 0, 0], 6),
             "hop": sway("position", [0, 0, 0], [0, 0.015, 0], 0.9),
             "twinkle": sway("rotation", [0, -30, -10], [0, 30, 10], 2.4)}
    return {"name": name.capitalize(), "clips": clips, "children": [picture]}


def show(name, where="", movement=None, **more):
    shown = {"assetBundleName": PICTURES, "assetName": name, "position": {side: True for side in where.split()}}
    return shown | ({"animName": movement} if movement else {}) | more


def page(option, *pictures, then=()):
    return {"option": option, "commands": [{"commandType": "Display", "displayParams": pictures}, *then]}


house = show("house", "bottom left", id="house")
puppy = show("puppy", "bottom right", id="puppy")
moon = show("moon", "top", "float", id="moon")
stars = [show("star", where, "twinkle", perspective=True) for where in ("left", "right", "top left", "top right")]
stars[2]["offset"] = {"x": -0.02, "y": 0.03, "z": 0.1}
stars[3]["offset"] = {"x": 0.03, "y": -0.04, "z": 0.05}

shutil.rmtree(BOOKS, ignore_errors=True)
write("data/BookList.json", {"datas": [{"bookId": "moon", "bookAssetBundleName": "books/moon",
                                        "robotBehaviours": [{"robotAppId": "book-moon", "robotBehaviourId": "read"}]}]})
write("moon/master/master.json", {
    "version": "1",
    "bookId": "moon",
    "cover": {"assetBundleName": PICTURES, "assetName": "cover"},
    "contents": [
        {"option": "cover", "commands": [{"commandType": "Open"}]},
        page("evening", house, puppy),
        page("moonrise", house, puppy, moon),
        page("cloud", house, puppy, moon, show("cloud", "top", "drift", offset={"x": 0.03, "y": -0.03, "z": -0.01})),
        page("stars", house, puppy | {"animName": "hop"}, moon | {"scale": 1.2}, *stars),
        page("end", show("puppy", "", "float"), moon, then=[{"commandType": "End"}]),
    ]})
for name, shapes in DRAWINGS.items():
    write(f"moon/pictures/{name}_picture.svg", svg(shapes))
    write(f"moon/pictures/{name}.json", template(name))
write("moon/pictures/cover.svg", svg(
    '<rect width="100" height="133" fill="#34427a"/><ellipse cx="50" cy="138" rx="80" ry="28" fill="#4f8a7c"/>'
    '<rect width="5" height="133" fill="#27325f"/>' + put("moon", 46, 10, 44) + put("star", 16, 16, 11)
    + put("star", 30, 38, 7) + put("star", 78, 64, 8) + put("puppy", 14, 62, 60), 133))
