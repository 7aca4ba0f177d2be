const picture =
  "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='600' height='400'><rect width='600' height='400' fill='%23EAF2FF'/><path d='M150 130h300M150 200h120M330 200h120M150 270h300' stroke='%232F86FF' stroke-width='28'/></svg>";

/** What an editor makes: formats, a list, a picture, a link, and a chart that only the page can draw. */
export const html = `<h3>活动规则</h3><p>每天<b>首次</b>起卦，送 <span style="color:#C42A22">5 易币</span>。</p>
<ol><li>起卦后请写下所问之事。</li><li>同一件事，一天只算一次。</li></ol><p><br></p>
<p style="text-align:center"><img src="${picture}"></p><paipan>{"paiPanId": 1000}</paipan>
<p>详见<a href="https://example.org/rules">完整规则</a>。<script>alert(1)</script></p>`;
